#pragma once

#include "platform/time/Task.h"
#include "services/words/MachineURL.h"

namespace game::QelBannedWords
{
// Keeps the two sets of files on the device up to date. What they hold is known to the subclasses.
class Machine_Base
{
public:
    struct VersionFileData
    {
        int Version = 0;
        float DownloadSize = 0;
    };
    static constexpr int TokenPoolCapacity = 40;

    virtual ~Machine_Base() = default;

    bool Init(const InitParam& param);
    void Release();

    // ---- The machine must outlive these
    platform::Task<VersionDataPack> CheckVersionAsync();
    // A set is replaced as a whole or not at all.
    platform::Task<> UpdateVersionAsync(VersionDataPack pack);
    // Two lines: the version and the size.
    static std::optional<VersionFileData> ParseVersionString(std::string_view text);

    bool Check(ECheckStyle style, bool withSpecialWords, std::string_view input);
    bool CheckAndReplace(ECheckStyle style, bool withSpecialWords, std::string_view input,
                         std::string_view replacement, std::string& output);

    // ---- Given by the interface, not used by the game
    bool IsInited() const { return _isInited; }

protected:
    struct Query
    {
        ECheckStyle style;
        bool withSpecialWords;
        std::optional<std::string_view> replacement; // None where nothing is masked.
    };

    virtual bool _Init() = 0;
    virtual void _Release() {}
    virtual void _PostUpdateVersion(const VersionDataPack& pack) {}
    virtual bool _Check(const Query& query, std::string& text) = 0; // Masks in place.

    const MachineURL& Urls() const { return _machineUrl.value(); }

private:
    void TryCopyBuiltInToLocal() const;
    void LoadLocalVersion();
    bool RequireInit(std::string_view function) const;

    InitParam _initParam;
    std::optional<MachineURL> _machineUrl;
    int _wordVersion = 0; // Both versions are those that Init has found.
    int _specialWordVersion = 0;
    bool _isInited = false;
};
}
