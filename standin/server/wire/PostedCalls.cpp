/*
 * Turns one posted form into one answer. The constructor reads the calls; Answer runs them in
 * their order within one ledger transaction, and Send wraps the result. RunOnce stands before
 * RunAll and returns the kept answer if the same form was here before. Refusals from reading and
 * from running both end in Refuse, which names the call in `_current`.
 */
#include "standin/server/wire/PostedCalls.h"

#include "framework/core/bytes/MD5.h"
#include "platform/data/Codecs.h"
#include "platform/device/Log.h"
#include "server/api/Batch.h"
#include "server/api/wire/AnswerBody.h"
#include "server/api/wire/CallPath.h"
#include "server/api/wire/RequestForm.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;
using namespace game;

namespace standin
{
namespace
{
constexpr size_t WORTH_COMPRESSING = 4 << 10;

// Gives the path that ServerCall has for the method, so that names can be compared with that of
// BATCH and looked up again in RunAll.
std::string NameOf(std::string_view path)
{
    const std::optional<CallPath> call = CallPath::Parse(path);
    Require(call.has_value(), "there is no call " + std::string(path));
    return ServerCall::Of(call->method).Path();
}
}

// ---- Reading

PostedCalls::PostedCalls(Books& books, const LocalServer::Request& request)
    : _books(books), _request(request), _current(request.path)
{
    // The refusal is kept instead of thrown, so that Reception can still note the visit and let a
    // fault take the place of the answer.
    try
    {
        Read();
    }
    catch (const Refusal& refusal)
    {
        _unreadable = refusal;
    }
}

void PostedCalls::Read()
{
    const std::string name = NameOf(_request.path);
    std::optional<RequestForm::Content> form = RequestForm::Open(DecodeForm(_request.body));
    Require(form.has_value(), "the form is damaged");
    // The outer form's device counts for every call of a batch.
    _deviceId = form->deviceId;
    _isBatch = name == ServerCall::Of(EServerMethod::BATCH).Path();
    if (!_isBatch)
    {
        _calls.push_back({name, std::move(form->parameters)});
        return;
    }
    const std::string* text = FindField(form->parameters, "batch_list");
    Require(text, "batch_list is missing");
    const JsonNode list = JsonNode::TryParse(*text, JsonNode::EmptyTexts::KEEP).value_or(JsonNode());
    Require(list.IsArray(), "batch_list is no list");
    for (const JsonNode& entry : list.Items())
    {
        Batch batch = Batch::FromJson(entry);
        // One unknown call makes the whole form unreadable. Those read before it stay in `_calls`,
        // but Answer doesn't run them.
        _calls.push_back({NameOf(batch.api), std::move(batch.argDic)});
    }
}

// ---- Answering

PostedCalls::Response PostedCalls::Answer()
{
    if (_unreadable)
        return Refuse(*_unreadable);
    try
    {
        JsonNode data;
        _books.ledger.Transact(
            [&]
            {
                // Comes before RunOnce starts to count changes, so what is deleted here is no
                // reason to keep an answer.
                _books.DeleteWhoHasLeft();
                data = RunOnce();
            });
        // Sent only after the transaction has ended; if it throws, the data is dropped.
        return Send(std::move(data));
    }
    catch (const Refusal& refusal)
    {
        return Refuse(refusal);
    }
    catch (const DatabaseError& error)
    {
        Log::Error(error.what());
        return Refuse({Refusal::BUSY, error.what()});
    }
}

std::string PostedCalls::FormKey() const
{
    // Path and body make the key, headers don't. The same body sent to another path is another
    // form.
    return MD5::Encrypt(_request.path + '?' + _request.body);
}

// A form holds the time at which it was made, so one that comes again is a second try. If the first has
// changed anything, its answer was kept.
JsonNode PostedCalls::RunOnce()
{
    Ledger& ledger = _books.ledger;
    const std::string key = FormKey();
    // No handler runs for a kept answer, so PlayerId stays 0.
    if (const std::optional<std::string> kept = ledger.AnswerTo(key))
        return JsonNode::Parse(*kept, JsonNode::EmptyTexts::KEEP);

    // A form that only reads leaves the count as it was. Its answer isn't kept, and a second try
    // simply runs again.
    const int64_t changes = ledger.Changes();
    JsonNode data = RunAll();
    if (ledger.Changes() != changes)
        ledger.KeepAnswer(key, data.ToText());
    return data;
}

JsonNode PostedCalls::RunAll()
{
    JsonNode data = JsonNode::Object();
    for (const auto& [name, parameters] : _calls)
    {
        // Set before anything can fail, so a refusal in the third call of a batch names the third.
        _current = name;
        const Handlers::Handler handler = Handlers::Of(ServerCall::AtPath(name)->method);
        Require(handler != nullptr, "the stand-in server doesn't answer " + name);
        // All calls of a batch write into the same `data`.
        Call call(_books, {name, _deviceId, parameters, _isBatch}, data);
        handler(call);
        // The player is known only after the handler has run. The new day comes before saving, so
        // that its changes are saved too, and both come before the next call of the batch.
        if (call.Caller())
            BringNewDay(call);
        if (const std::optional<Player>& player = call.Caller())
        {
            _books.ledger.Save(*player);
            _playerId = player->id;
        }
    }
    return data;
}

// The client gets the key of a text as "msg" and the plain reason as "data". Send puts the whole
// error inside the answer's own "data". Reception also comes here directly when a test wants an
// error, without running any call.
PostedCalls::Response PostedCalls::Refuse(const Refusal& refusal)
{
    _error = refusal.code;
    Log::Info("The stand-in server refuses " + _current + ": " + refusal.what());
    const std::string& textKey =
        _books.tables.Find("error_msgs", "code", std::to_string(_error))["msg"].Text();
    JsonNode answer =
        Record({{"error",
                 Record({{"code", _error}, {"msg", textKey}, {"api", _current}, {"data", refusal.what()}})}});
    if (refusal.code == Refusal::OLD_PRICES)
        BringPrices(answer);
    return Send(std::move(answer));
}

// If this answer is lost, the same form comes again, and is still no word on the new prices.
void PostedCalls::BringPrices(JsonNode& answer)
{
    JsonNode tables = JsonNode::Object();
    for (const char* name : {"item_package", "family_shop", "systems"})
        tables.Set(name, _books.tables.All()[name]);
    answer.Set("statics", std::move(tables));
    // Refuse calls this after the refusal has left the transaction in Answer. RunOnce finds the
    // answer under this key when the form is repeated.
    _books.ledger.KeepAnswer(FormKey(), answer.ToText());
    _books.upToDate.insert(_deviceId);
}

PostedCalls::Response PostedCalls::Send(JsonNode data) const
{
    Response response(JsonNode::Object().Set("_stm", _books.now.time).Set("data", std::move(data)).ToText());
    // Bodies below 4096 bytes go out plain even if the client takes compressed ones.
    const bool compresses = response.body.size() >= WORTH_COMPRESSING &&
                            _request.headers.Get(AnswerBody::COMPRESS_HEADER) == AnswerBody::COMPRESSION;
    if (compresses)
        response.body = CompressGzip(response.body);
    response.headers.Add("Content-Type", compresses ? AnswerBody::GZIP_TYPE : "application/json");
    return response;
}
}
