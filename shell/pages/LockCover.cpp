/*
 * Holds the player's stage against the one that opens a page, and writes that stage on the cover.
 * Both read it through UnlockStage, so they can't disagree.
 */
#include "shell/pages/LockCover.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/Systems.h"

namespace game
{
FIELDS(LockCover, TXT_Unlock)

namespace
{
int UnlockStage(std::string_view unlockKey)
{
    // The fallback for a key without a value: such a page opens at stage 100.
    constexpr int WITHOUT_ROW = 100;
    return ServerStatics::Systems::GetValue(unlockKey, WITHOUT_ROW);
}
}

bool LockCover::IsUnlocked(std::string_view unlockKey)
{
    return ServerModel::Instance().currentStage() >= UnlockStage(unlockKey);
}

void LockCover::Show(std::string_view unlockKey)
{
    TXT_Unlock->text = ProjectExtensions::Locale("PAGE_UNLOCK_STAGE", UnlockStage(unlockKey));
    GetObject().SetActive(true);
}
}
