/*
 * Runs SQL on one SQLite connection and turns its errors into DatabaseError. Each statement is
 * prepared at its first use and then kept for the next. Run reads all rows before it returns, so a
 * caller can run other statements while it walks through the result.
 */
#include "standin/server/books/Database.h"

#include "platform/data/Numbers.h"

#include <sqlite3.h>

namespace standin
{
namespace
{
constexpr int LONGEST_WAIT_MS = 2000; // Another program may have the same file open.

int Bind(sqlite3_stmt* statement, int place, const Database::Value& value)
{
    if (const auto* number = std::get_if<int64_t>(&value))
        return sqlite3_bind_int64(statement, place, *number);
    const auto text = std::get<std::string_view>(value);
    // An empty view may point to null, which SQLite would bind as NULL instead of an empty text.
    // SQLITE_TRANSIENT makes it copy the text, since the kept statement can outlive the caller's
    // view.
    return sqlite3_bind_text(statement, place, text.empty() ? "" : text.data(), static_cast<int>(text.size()),
                             SQLITE_TRANSIENT);
}

std::string FirstColumn(sqlite3_stmt* statement)
{
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, 0));
    return text ? std::string(text, sqlite3_column_bytes(statement, 0)) : "";
}
}

void Database::Closer::operator()(sqlite3* connection) const
{
    // This fails while statements are open. `_statements` is declared after `_connection`, so it
    // is destroyed first.
    sqlite3_close(connection);
}

void Database::Closer::operator()(sqlite3_stmt* statement) const
{
    sqlite3_finalize(statement);
}

Database::Database(const std::string& path)
{
    sqlite3* connection = nullptr;
    const int result = sqlite3_open(path.c_str(), &connection);
    // SQLite usually gives a connection even when opening fails. It is owned before the check, so
    // that Check can read its message and it still gets closed.
    _connection.reset(connection);
    Check(result);
    sqlite3_busy_timeout(connection, LONGEST_WAIT_MS);
    // A commit outlasts the program's death without waiting for the disk. A power cut may cost the last ones.
    Run("PRAGMA synchronous = NORMAL");
    Run("PRAGMA journal_mode = WAL");
}

std::vector<std::string> Database::Run(Sql sql, std::initializer_list<Value> values)
{
    sqlite3_stmt* statement = Prepared(sql);
    // A kept statement has to be rewound before values can be bound again. Its old values stay, so
    // each call must give all of them.
    sqlite3_reset(statement);
    int place = 0;
    for (const Value& value : values)
        Check(Bind(statement, ++place, value));

    std::vector<std::string> rows;
    int result = SQLITE_OK;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW)
        rows.push_back(FirstColumn(statement));
    Check(result);
    return rows;
}

int64_t Database::Number(Sql sql, std::initializer_list<Value> values)
{
    const std::vector<std::string> rows = Run(sql, values);
    // A NULL, such as max() over no rows, arrives as an empty text and gives 0, too.
    return rows.empty() ? 0 : platform::ParseNumber<int64_t>(rows.front()).value_or(0);
}

void Database::Transact(const std::function<void()>& work)
{
    // Takes the write lock at once, so waiting for another program happens before `work` begins.
    // SQLite allows no transaction within another, so `work` must not call Transact.
    Run("BEGIN IMMEDIATE");
    try
    {
        work();
        Run("COMMIT");
    }
    catch (...)
    {
        if (!sqlite3_get_autocommit(_connection.get())) // Some errors roll back by themselves.
            Run("ROLLBACK");
        throw;
    }
}

int64_t Database::Changes() const
{
    return sqlite3_total_changes64(_connection.get());
}

sqlite3_stmt* Database::Prepared(Sql sql)
{
    // The key is the address of the literal, not its text. If preparing fails, the entry stays
    // empty and the next call tries again.
    auto& kept = _statements[sql.text];
    if (!kept)
    {
        sqlite3_stmt* statement = nullptr;
        Check(sqlite3_prepare_v2(_connection.get(), sql.text, -1, &statement, nullptr));
        kept.reset(statement);
    }
    return kept.get();
}

void Database::Check(int result) const
{
    if (result != SQLITE_OK && result != SQLITE_DONE)
        throw DatabaseError(std::string("The server's books: ") + sqlite3_errmsg(_connection.get()));
}
}
