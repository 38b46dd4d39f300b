#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace standin
{
struct DatabaseError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// An SQLite file. Statements are literals, so whatever comes from outside can only be a bound value.
class Database
{
public:
    struct Sql
    {
        consteval Sql(const char* literal) : text(literal) {}
        const char* text;
    };
    using Value = std::variant<int64_t, std::string_view>;

    explicit Database(const std::string& path);

    // Gives the first column of the rows that it finds; json_array() makes one of several.
    std::vector<std::string> Run(Sql sql, std::initializer_list<Value> values = {});
    int64_t Number(Sql sql, std::initializer_list<Value> values = {}); // From the first row; 0 without one.
    // Keeps all that `work` does or, where it throws, nothing.
    void Transact(const std::function<void()>& work);
    // Rows written since it was opened.
    int64_t Changes() const;

private:
    struct Closer
    {
        void operator()(sqlite3* connection) const;
        void operator()(sqlite3_stmt* statement) const;
    };

    sqlite3_stmt* Prepared(Sql sql);
    void Check(int result) const;

    std::unique_ptr<sqlite3, Closer> _connection;
    std::map<const char*, std::unique_ptr<sqlite3_stmt, Closer>> _statements;
};
}
