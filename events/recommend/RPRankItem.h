#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Label;
}
namespace game::ServerDatas
{
struct OStageClearRank;
}

namespace game
{
// One of the best in the player's group. The first has a look of his own.
class RPRankItem final : public QelUI
{
public:
    void SetUI(int rank, const ServerDatas::OStageClearRank& member);

private:
    void ShowMember(const platform::Object& look, const ServerDatas::OStageClearRank& member);

    platform::Ref<platform::Object> OBJ_First;
    platform::Ref<platform::Object> OBJ_Rank;
    platform::Ref<platform::Label> TXT_Rank;
};
}
