#pragma once

#include "platform/time/Task.h"
#include "services/words/CheckerTypes.h"

#include <functional>
#include <memory>
#include <optional>

namespace game::QelBannedWords
{
class Machine_Base;

// Finds banned words in names and chat lines. The special words are those that only names must not hold.
//
//     if (Checker::Instance().Check(ECheckStyle::CAREFULLY, true, name))
//         Refuse();
class Checker
{
public:
    using InitParam = QelBannedWords::InitParam;

    static Checker& Instance();

    bool Init(const InitParam& param);
    void Release();
    bool IsInited() const { return _machine != nullptr; }

    // ---- At each start, one after the other
    platform::Task<std::optional<VersionDataPack>> CheckVersionAsync();
    platform::Task<> UpdateVersionAsync(std::optional<VersionDataPack> pack);

    // ---- True if a banned word was found; false too where the lists are missing or broken
    bool Check(ECheckStyle style, bool withSpecialWords, std::string_view input);
    // Each character of such a word becomes the replacement. Before Init the output is empty.
    bool CheckAndReplace(ECheckStyle style, bool withSpecialWords, std::string_view input,
                         std::string_view replacement, std::string& output);

    // ---- Given by the interface, not used by the game
    // After Init both call back whatever the server does; before it they refuse, and don't.
    void CheckVersion(const std::function<void(const VersionDataPack&)>& callback);
    void UpdateVersion(const std::optional<VersionDataPack>& pack, const std::function<void()>& callback);

private:
    bool RequireInit(std::string_view function) const;

    std::shared_ptr<Machine_Base> _machine; // Shared with its running downloads.
};
}
