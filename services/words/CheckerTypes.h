#pragma once

#include "framework/core/settings/BuildEnums.h"

#include <string>

namespace game::QelBannedWords
{
enum class EMachineStyle
{
    DEFAULT,
    SECOND,
};

enum class EWordStyle
{
    KR,
    GLOBAL,
    CUSTOM,
};

enum class ESpecialWordStyle
{
    DEFAULT,
    CUSTOM,
};

enum class ECheckStyle
{
    SIMPLE,    // Word by word.
    CAREFULLY, // Also across the gap between two words.
};

struct InitParam
{
    EDeploy Deploy = EDeploy::DEV;
    EWordStyle WordStyle = EWordStyle::KR;
    ESpecialWordStyle SpecialWordStyle = ESpecialWordStyle::DEFAULT;
    EMachineStyle MachineStyle = EMachineStyle::DEFAULT;
    std::string CustomWordKey = {};
    std::string CustomSpecialWordKey = {};
};

struct VersionData
{
    int LocalVersion = 0;
    int ServerVersion = 0;
    bool HasNewVersion = false; // True for any other version, also a lower one.
    float DownloadSize = 0;
};

struct VersionDataPack
{
    VersionData Word;
    VersionData SpecialWord;
};
}
