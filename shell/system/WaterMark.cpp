/*
 * Builds one line from the client's version, build, market and player, and keeps its object
 * through scene changes. Show creates the object, and the text is put together on its first frame.
 */
#include "shell/system/WaterMark.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "platform/data/Format.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
FIELDS(WaterMark, _text)

void WaterMark::Show()
{
    if (QelBuildSettings::IsService())
        return;
    // The object outlives its scene, so without this a second call would leave two lines on top of
    // each other.
    if (platform::Object* older = platform::World::Current().Find(OBJECT_NAME))
        older->Destroy();
    platform::Object& object = platform::Instantiate("Prefab/WaterMark");
    object.SetName(std::string(OBJECT_NAME));
    object.KeepOnSceneLoad();
}

void WaterMark::OnFirstFrame()
{
    const int build = QelBuildSettings::Instance().buildCount;
    // A build count of 0 gives "[#LOCAL_BUILD]", and 57 gives "[#57]".
    std::string text = platform::Format("{0} [#{1}] - {2} [{3}] - {4}", QelBuildSettings::CLIENT_VERSION(),
                                        build == 0 ? "LOCAL_BUILD" : std::to_string(build),
                                        QelBuildSettings::IsDev() ? "D" : "QA", QelPaymentSettings::Market(),
                                        PlayersOwnId());
    // The guild's id is asked for only when there is a guild.
    if (PlayerHasGuild())
        text = platform::Format("{0} - {1}", text, ServerModel::Instance().family_info()->FamilyInfoId());
    _text->text = text;
}
}
