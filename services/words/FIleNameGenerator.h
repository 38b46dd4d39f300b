/*
 * Builds the base names from a kind (words or special words), a machine token and a style, so the
 * same settings lead to the same files on the server and on the device.
 */
#pragma once

#include "services/words/CheckerTypes.h"

// The names of the two sets of files, without their endings: "bw_w_df_gb", "bw_s_df_df".
namespace game::QelBannedWords::FIleNameGenerator
{
inline std::string GetMachineToken(EMachineStyle machine)
{
    return machine == EMachineStyle::SECOND ? "p1" : "df";
}

// Any style but GLOBAL and CUSTOM gives "kr"; CUSTOM with the key "abc" on the default machine
// gives "bw_w_df_abc".
inline std::string GetWordFileName(EMachineStyle machine, EWordStyle style, const std::string& customKey)
{
    const std::string usual = style == EWordStyle::GLOBAL ? "gb" : "kr";
    return "bw_w_" + GetMachineToken(machine) + "_" + (style == EWordStyle::CUSTOM ? customKey : usual);
}

inline std::string GetSpeiclWordFileName(EMachineStyle machine, ESpecialWordStyle style,
                                         const std::string& customKey)
{
    return "bw_s_" + GetMachineToken(machine) + "_" + (style == ESpecialWordStyle::CUSTOM ? customKey : "df");
}
}
