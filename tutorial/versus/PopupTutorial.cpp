/*
 * Fills the list of lessons, plays the stamp after a cleared one, and starts the practice match
 * for the next. PrevOpen queues the reward, if one was handed over, and then builds the cells;
 * their state goes into _tutoClear, from which the button's text and the next lesson are worked
 * out, so it has to be filled first. After a lesson the clips lead on: a cell calls
 * ShowRewardPopup, the gift is told, and then the following cell lights up. Parameters carry
 * tutorial ids, while cells count from 0.
 */
#include "tutorial/versus/PopupTutorial.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/Statics.h"
#include "server/statics/story/Tutorial.h"
#include "shell/rewards/NewGifts.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/versus/RoyalTutoItem.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using platform::Format;
using ProjectExtensions::Locale;
using QELCommon::Hash;

FIELDS(PopupTutorial, TXT_Title, BTN_Close, BTN_Training, TXT_Training, OBJ_ItemContainer, OBJ_RoyalTutoItem,
       IMG_textBG, TXT_TutoClear)
TEMPLATE(PopupTutorial, "Prefab/Popup/PopupTutorial/PopupTutorial")

namespace
{
constexpr int FIRST_LESSON = LessonPort::FIRST;

// Empty if the table has no row for the lesson; takes the id, not the place in the list.
std::string RewardOf(int lesson)
{
    const auto row = Statics::Instance().tutorial.Find(lesson);
    return row ? row->item_ids : "";
}
}

void PopupTutorial::ShowCleared(int lesson)
{
    PopupManager::Instance().Show<PopupTutorial>({}, {},
                                                 Hash(KEY_CLEARED, lesson, KEY_REWARD, RewardOf(lesson)));
}

void PopupTutorial::PrevOpen()
{
    QelPopup::PrevOpen();
    if (HasParam(KEY_REWARD))
    {
        const auto text = GetParam<std::string>(KEY_REWARD);
        // Only queues the gift. It is told later, by ShowRewardPopup or by the page.
        NewGifts::Add({.reward = text, .desc = Locale("POPUP_ROYAL_TUTO_REWARD", RewardData(text).name())});
    }
    SetTraningUI();
}

// ---- What it shows

void PopupTutorial::SetTraningUI()
{
    for (int lesson = 0; lesson < LESSONS; ++lesson)
    {
        RoyalTutoItem& cell = platform::Clone(*OBJ_RoyalTutoItem, OBJ_ItemContainer.Get(), {.active = true});
        _tutoClear[lesson] = TutorialManager::Instance().IsClearTutorial(FIRST_LESSON + lesson);
        // True for at most one cell when lessons are cleared in order: with the first two cleared,
        // only the third is next.
        const bool isNext = !_tutoClear[lesson] && (lesson == 0 || _tutoClear[lesson - 1]);
        // While a stamp is due, no cell is shown as next yet; the START clip does that once the
        // reward has been told.
        cell.SetUI(*this, lesson, _tutoClear[lesson], RewardOf(FIRST_LESSON + lesson),
                   isNext && !HasParam(KEY_CLEARED));
        _obj_item.emplace_back(&cell);
    }
    ShowNext();
    PlayCells();
}

void PopupTutorial::ShowNext()
{
    if (const int next = CheckTutorial(); next >= 0)
        TXT_Training->text =
            Locale("POPUP_RT_NUMBER", next + 1, Locale(Format("POPUP_RT_TITLE{0}", next + 1)));
    // The last lesson being cleared stands for all of them. The button then only closes the popup,
    // and its text says so.
    if (!_tutoClear.back())
        return;
    TXT_TutoClear->text = Locale("TEXT_CLOSE");
    TXT_TutoClear->style.Change([](platform::TextStyle& style) { style.size = 62; });
    TXT_TutoClear->GetRect().SetAnchoredPosition({0, 6});
    IMG_textBG->GetObject().SetActive(false);
}

void PopupTutorial::PlayCells()
{
    if (HasParam(KEY_CLEARED))
    {
        const int cleared = GetParam<int>(KEY_CLEARED) - FIRST_LESSON;
        // Follows SetUI, whose clip for a cleared cell is replaced here by the falling stamp.
        // After the last lesson, cleared + 1 is 4 and PlayCell ignores it.
        PlayCell(cleared, RoyalTutoItem::CLEAR);
        PlayCell(cleared + 1, RoyalTutoItem::IDLE);
    }
    else if (!_tutoClear.front() &&
             !TutorialManager::Instance().IsClearTutorial(TutorialManager::Blitz_OutGame))
    {
        PlayCell(0, RoyalTutoItem::START);
    }
}

void PopupTutorial::PlayCell(int lesson, std::string_view clip) const
{
    if (lesson >= 0 && lesson < std::ssize(_obj_item))
        _obj_item[lesson]->PlayAnimation(clip);
}

void PopupTutorial::ShowRewardPopup()
{
    if (HasParam(KEY_REWARD) && !isClosed()) // Who has just closed it is told by the page.
        NewGifts::Tell(platform::WhileAlive(
            this, [this] { PlayCell(GetParam<int>(KEY_CLEARED) - FIRST_LESSON + 1, RoyalTutoItem::START); }));
}

// ---- Buttons

void PopupTutorial::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (BTN_Training == &button)
        OnClickTraning();
    // Training closes it too, after the match has been set going.
    if (BTN_Training == &button || BTN_Close == &button)
        Close();
}

int PopupTutorial::CheckTutorial() const
{
    const auto next = std::ranges::find(_tutoClear, false);
    return next == _tutoClear.end() ? -1 : static_cast<int>(next - _tutoClear.begin());
}

// The table of tutorials has the next lesson begin with the match.
void PopupTutorial::OnClickTraning() const
{
    // One entry per lesson, counted from 0: the first is played with 3 bots, the others with 10.
    constexpr std::array<int, LESSONS> BOTS{3, 10, 10, 10};
    const int next = CheckTutorial();
    if (next < 0)
        return;
    SimpleLoading::Show().SetIconActive(true);
    BlitzManager::Instance().Clear();
    BlitzManager::Instance().StartPractice(BOTS.at(next));
}
}
