/*
 * Sends sealed forms to a server over one curl handle and hands back the parsed "data" of the
 * answer. A call goes through Form, which adds the user and seals the parameters, then Post and
 * Fetch; a batch first packs its entries into a single parameter. SignIn has to come first where a
 * call needs a user, because it fills the pid and userId that later forms carry.
 */
#pragma once

#include "platform/data/JsonNode.h"
#include "server/api/Batch.h"
#include "server/api/wire/RequestForm.h"

#include <curl/curl.h>

#include <memory>

// A device that talks to a server as the game does, but waits for each answer and needs no world.
class Caller
{
public:
    using JsonNode = platform::JsonNode;
    using HttpForm = platform::HttpForm;

    struct Entry
    {
        std::string call;
        HttpForm parameters{};
    };
    struct Answer
    {
        long status = 0; // 0 where the connection broke
        std::string body;
    };

    // The url has to end in a slash, since Post puts the call right behind it: "init" is sent to
    // url + "init/v1".
    explicit Caller(std::string serverUrl, std::string deviceId = "phone")
        : url(std::move(serverUrl)), _device(std::move(deviceId))
    {
    }

    // Gives the answer to `init`.
    JsonNode SignIn(const std::string& platformName, const std::string& id)
    {
        const JsonNode logins = Call("yad/platform/new", {{"platform", platformName}, {"platform_id", id}});
        pid = logins["yad_platform_set"][id]["server_pid"].Text();
        JsonNode data = Call("init", {{"platform_id", pid}});
        userId = data["user_info"]["id"].Text();
        return data;
    }

    // These give the "data" of the answer; none where there was none.
    JsonNode Call(const std::string& call, HttpForm parameters = {})
    {
        return Post(call, Form(std::move(parameters)));
    }
    JsonNode Batch(const std::vector<Entry>& entries) { return Post("batch", BatchForm(entries)); }
    JsonNode Post(const std::string& call, const std::string& form)
    {
        // The status is not looked at. A body that is no JSON, such as the empty one of a broken
        // connection, ends as a node without "data".
        return JsonNode::TryParse(Fetch(call + "/v1", &form).body).value_or(JsonNode())["data"];
    }

    // Each form takes the next number, beginning with 1. To repeat a request under the same
    // number, send the returned text again instead of building it anew.
    std::string Form(HttpForm parameters)
    {
        parameters.emplace_back("user_id", userId);
        return platform::EncodeForm(game::RequestForm::Seal({++_forms, _device, parameters, "a"}, 7));
    }
    std::string BatchForm(const std::vector<Entry>& entries)
    {
        JsonNode list = JsonNode::Array();
        // Entries are copied, so the caller's list does not gain a user_id. Unlike in Post, the
        // path of an entry begins with a slash: "/init/v1".
        for (auto [call, parameters] : entries)
        {
            parameters.emplace_back("user_id", userId);
            list.Add(game::Batch{'/' + call + "/v1", parameters}.PublishToJsonClass());
        }
        return Form({{"batch_list", list.ToText()}});
    }

    // The path travels just as it is written.
    Answer Fetch(const std::string& path, const std::string* body = nullptr, const std::string& header = "")
    {
        Answer answer;
        CURL* curl = _connection.get();
        // "Expect:" without a value stops curl from asking leave before it sends a large body.
        // Curl does not copy the list, so it has to live until the request is done.
        const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
            curl_slist_append(curl_slist_append(nullptr, "Expect:"), header.c_str()), curl_slist_free_all);
        // Clears the options of the last request, among them its body, but keeps the connection
        // open for reuse.
        curl_easy_reset(curl);
        curl_easy_setopt(curl, CURLOPT_URL, (url + path).c_str());
        curl_easy_setopt(curl, CURLOPT_PATH_AS_IS, 1L);
        curl_easy_setopt(curl, CURLOPT_NOPROXY, "*");
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers.get());
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Take);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, &answer.body);
        if (body)
        {
            // The size is given so that curl does not look for a closing zero. The bytes are not
            // copied and must outlive the request; setting them also turns it into a POST.
            curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, static_cast<long>(body->size()));
            curl_easy_setopt(curl, CURLOPT_POSTFIELDS, body->data());
        }
        if (curl_easy_perform(curl) == CURLE_OK)
            curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &answer.status);
        return answer;
    }

    std::string url;
    std::string pid;
    std::string userId;

private:
    // Curl passes 1 as the second argument and the number of bytes as the third. Returning any
    // other number than that would break off the transfer.
    static size_t Take(char* bytes, size_t, size_t size, std::string* body)
    {
        body->append(bytes, size);
        return size;
    }

    const std::string _device;
    int64_t _forms = 0;
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> _connection{curl_easy_init(),
                                                                          curl_easy_cleanup};
};
