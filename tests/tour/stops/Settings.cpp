/*
 * Goes through the settings as a guest and with an account, and opens the language choice with the
 * phone's menu button. Questions that would change the account are looked at and then declined, so
 * that each visit can go on in the same popup.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void AsGuest(Visitor& visitor)
{
    visitor.Arrive().Tap("BTN_Setting");
    visitor.LookAt("PopupSetting", "guest").Tap("BTN_Music").Tap("BTN_Sound").Tap("BTN_Notice");
    visitor.LookAt("PopupWebView", "news").PressBack().Tap("BTN_Policy");
    visitor.LookAt("PopupWebView", "terms").PressBack().Tap("BTN_LinkAccount");
    visitor.LookAt("PopupSimple", "link").Tap("ButtonLeft").Tap("BTN_ProfileEdit");
    // A name of one letter is too short and brings up the notice instead of being saved.
    visitor.LookAt("PopupUserProfile", "profile").Type("_inputFieldName", "A").Tap("BTN_Save");
    visitor.LookAt("PopupNoticeText", "unfit-name", 0.5);
}

void WithAccount(Visitor& visitor)
{
    visitor.ArriveWithAccount().Tap("BTN_Setting");
    visitor.LookAt("PopupSetting", "settings").Tap("BTN_Logout");
    // ButtonLeft declines both signing out and deleting; otherwise BTN_ProfileEdit couldn't be
    // reached afterwards.
    visitor.LookAt("PopupSimple", "sign-out").Tap("ButtonLeft").Tap("BTN_UnRegister");
    visitor.LookAt("PopupSimple", "delete").Tap("ButtonLeft").Tap("BTN_ProfileEdit");
    visitor.LookAt("PopupUserProfile", "profile");
}

void OfThePhone(Visitor& visitor)
{
    visitor.Arrive().PressMenu();
    visitor.Look("language");
}

const Stop SETTINGS("settings", AsGuest);
const Stop ACCOUNT("account", WithAccount);
const Stop PHONE("phone", OfThePhone);
}
}
