/*
 * Helpers for promotion screens: they read numbers from text, shorten large ones, search the scene
 * tree and centre an icon together with its label. The number readers and MD5 pass straight on to
 * the game's own functions.
 */
#include "xpromo/helpers/Util.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/Object.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion::Util
{
namespace
{
constexpr int TEN_THOUSAND = 10'000;
constexpr int HUNDRED_MILLION = 100'000'000;
constexpr int SHORTENED_FROM = 10 * TEN_THOUSAND;
constexpr platform::Vec2 LEFT_MIDDLE{0, 0.5f};
}

bool IsNullOrEmpty(std::string_view text)
{
    // The word "null" counts as empty too, but only in exactly this spelling.
    return text.empty() || text == "null";
}

int32_t IntValue(std::string_view text)
{
    return QelExtensionMethod::ToInt(text);
}

int64_t LongValue(std::string_view text)
{
    return QelExtensionMethod::ToLong(text);
}

float FloatValue(std::string_view text)
{
    return QelExtensionMethod::ToFloat(text);
}

double DoubleValue(std::string_view text)
{
    return QelExtensionMethod::ToDouble(text);
}

std::string MD5(std::string_view text)
{
    return game::MD5::Encrypt(text);
}

std::string ParseLargeIntValue(std::string_view text)
{
    const int number = IntValue(text);
    const Manager& manager = Manager::Instance();
    // The higher limit has to come first, as such numbers pass the second test as well. Division
    // drops the rest, so 250,000 becomes 25 with its marker, while 99,999 keeps its text
    // unchanged.
    if (number >= HUNDRED_MILLION)
        return std::to_string(number / HUNDRED_MILLION) + manager.GetUIText("XP_HUNDRED_MILLION");
    if (number >= SHORTENED_FROM)
        return std::to_string(number / TEN_THOUSAND) + manager.GetUIText("XP_MILLION");
    return std::string(text);
}

platform::Object* GetChildWith(const platform::Behaviour& component, std::string_view name)
{
    return ShearchChildWith(component.GetObject(), name);
}

platform::Object* ShearchChildWith(platform::Object& node, std::string_view name)
{
    // The node itself can be the match. The search goes through one child's whole subtree before
    // the next child, so of several objects with the same name the first in that order is found.
    if (node.Name() == name)
        return &node;
    for (platform::Object* child : node.Children())
        if (platform::Object* found = ShearchChildWith(*child, name))
            return found;
    return nullptr;
}

void MoveToX(platform::Object& object, float x)
{
    const platform::Vec3 place = object.Position();
    object.SetPosition({x, place.y, place.z});
}

void FitIconTextPositionX(platform::Picture* icon, platform::Label* label, float centerX, float gap)
{
    const float iconWidth = icon ? icon->Size().x * icon->GetObject().Scale().x : 0;
    const float labelWidth = label ? label->PreferredWidth() : 0;
    // A missing icon or label has width 0 and ends up here, so below this block both pointers are
    // set.
    if (iconWidth == 0 || labelWidth == 0)
    {
        if (iconWidth != 0)
            MoveToX(icon->GetObject(), centerX);
        else if (label)
            MoveToX(label->GetObject(), centerX);
        return;
    }

    // With centre 100, icon 30, label 60 and gap 10, the whole is 100 wide. The icon starts at 50
    // and the label at 90, ending at 150.
    const float left = centerX - (iconWidth + labelWidth + gap) / 2;
    // With the pivot on the left edge, the x that MoveToX sets is where the picture begins. The
    // label needs the same.
    icon->GetRect().SetPivot(LEFT_MIDDLE);
    MoveToX(icon->GetObject(), left);
    label->GetRect().SetPivot(LEFT_MIDDLE);
    MoveToX(label->GetObject(), left + iconWidth + gap);
}
}
