#include "shell/pages/LockCover.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/Systems.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(LockCover, TXT_Unlock, IMG_Lock)

namespace
{
int UnlockStage(std::string_view unlockKey)
{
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
    const bool isLocked = !IsUnlocked(unlockKey);
    TXT_Unlock->text =
        isLocked ? Locale("PAGE_UNLOCK_STAGE", UnlockStage(unlockKey)) : Locale("PAGE_COMING_SOON");
    IMG_Lock->SetActive(isLocked);
    GetObject().SetActive(true);
}
}
