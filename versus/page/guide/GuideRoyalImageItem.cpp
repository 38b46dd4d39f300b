/*
 * Fills one page of the guide by its number and lets the player try what it shows against bots.
 * SetUI picks the picture, the layout and the texts, then OfferReplay stores a lesson and a number
 * of bots. Replay reads these two only when the button is clicked.
 */
#include "versus/page/guide/GuideRoyalImageItem.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "versus/match/BlitzManager.h"
#include "versus/ports/LessonPort.h"

namespace game
{
using platform::Format;
using platform::UiRect;
using platform::Vec2;
using ProjectExtensions::Locale;

FIELDS(GuideRoyalImageItem, IMG_Mask, IMG_GuideLine, IMG_Guide, TXT_Info, IMG_PointBG, TXT_Gudie, BTN_Go,
       OBJ_InfoUI)
TEMPLATE(GuideRoyalImageItem, "Prefab/Popup/PopupRoyalGuide/GuideRoyalImageItem")

namespace
{
constexpr int WELCOME = 1;
constexpr int WHOLE_SCREEN = 2; // A tall picture that speaks for itself.
constexpr int ATTACK_POINTS = 11;

void Place(platform::Object& object, Vec2 at, Vec2 size)
{
    UiRect& rect = UiRect::On(object);
    rect.SetAnchoredPosition(at);
    rect.SetSize(size);
}
}

void GuideRoyalImageItem::OnCreated()
{
    QelUI::OnCreated();
    BTN_Go->Clicks().Subscribe(*this, [this](platform::Button*) { Replay(); });
}

void GuideRoyalImageItem::SetUI(int number)
{
    ShowPicture(number);
    TXT_Gudie->text = Locale(Format("ROYAL_GUIDE_TITLE_{0}", number));
    TXT_Info->text = Locale(Format("ROYAL_GUIDE_{0}", number));
    OfferReplay(number);
}

void GuideRoyalImageItem::ShowPicture(int number)
{
    // Without a picture for this number the template's own sprite and size stay.
    if (const auto picture = platform::Sprite::Load(Format("Images/RoyalTutoGuide/R_{0}", number)))
    {
        IMG_Guide->sprite = picture;
        IMG_Guide->SetNativeSize();
    }
    const bool isTall = number == WHOLE_SCREEN;
    // Mask and frame share their place, and the frame is 20 larger each way: 552 by 272 around 532
    // by 252. Change them together.
    Place(*IMG_Mask, isTall ? Vec2{-98, -191} : Vec2{0, -51}, isTall ? Vec2{316, 560} : Vec2{532, 252});
    Place(*IMG_GuideLine, isTall ? Vec2{-98, -191} : Vec2{0, -51}, isTall ? Vec2{336, 580} : Vec2{552, 272});
    TXT_Info->GetObject().SetActive(!isTall);
    OBJ_InfoUI->SetActive(isTall);

    const bool isAboutPoints = number == ATTACK_POINTS;
    IMG_PointBG->SetActive(isAboutPoints);
    // Nothing moves the words back, which is enough while each page is an object of its own.
    if (isAboutPoints)
        TXT_Info->GetRect().SetAnchoredPosition({0, -250});
}

void GuideRoyalImageItem::OfferReplay(int number)
{
    constexpr int FIRST_OF_ATTACKS = 6;
    constexpr int TARGETS = 9;
    constexpr int FEW_BOTS = 3;
    // Each branch sets one value and leaves the other at its default from the header. Page 5 gives
    // 3 bots and VERSUS_LESSON; page 8 gives ATTACK_LESSON, 9 BOMB_LESSON, 10 and 11
    // ADVANCED_LESSON, each with 10 bots.
    if (number < FIRST_OF_ATTACKS)
        botCnt = FEW_BOTS;
    else
        tutoID = number < TARGETS    ? TutorialPort::ATTACK_LESSON
                 : number == TARGETS ? TutorialPort::BOMB_LESSON
                                     : TutorialPort::ADVANCED_LESSON;
    BTN_Go->GetObject().SetActive(number != WELCOME && number != WHOLE_SCREEN);
    BTN_Go->takesInput = LessonPort::Current().CheckTutorial();
}

void GuideRoyalImageItem::Replay() const
{
    // Copied first, because no member may be read once Clear has taken this page away. The lesson
    // must be set before StartPractice, as the next practice match plays it.
    const int lesson = tutoID;
    const int bots = botCnt;
    PopupManager::Instance().Clear(); // This page goes with it.
    LessonPort::Current().SetNextLesson(lesson);
    BlitzManager::Instance().Clear();
    BlitzManager::Instance().StartPractice(bots);
}
}
