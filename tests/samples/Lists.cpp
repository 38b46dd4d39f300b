/*
 * Fills a long vertical ranking and a row of leagues with made-up content, worked out from a row's
 * index when that row is to be shown. No list of players is kept: RankList passes an index to
 * RankCell, which asks PlayerAt for the player and writes the result into its pictures and labels.
 * RankingSample waits a while and then moves the ranking to the player's own row, unless the list
 * is no longer at its start.
 */
#include "framework/core/text/StringHelper.h"
#include "framework/ui/lists/QELHorizontalTableView.h"
#include "framework/ui/lists/QELVerticalTableView.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Label;
using platform::Picture;
using platform::Ref;
using StringHelper::Format;

namespace
{
constexpr int PLAYERS = 10'000;
// Places count from 0 here and from 1 on the screen, so this one reads 4,218.
constexpr int OWN_PLACE = 4'217;
constexpr const char* ADJECTIVES[]{"Sweet", "Brave", "Sleepy", "Sparkling", "Hungry", "Fluffy"};
constexpr const char* ANIMALS[]{"Fox", "Crab", "Chick", "Frog", "Whale", "Octopus"};

struct Ranked
{
    std::string name;
    int animal;
    int level;
    int score;
};

platform::Sprite AnimalPicture(int animal)
{
    // Picture numbers begin at 1, so animal 0 loads block_01. The fixed 0 in the name leaves room
    // for one digit.
    return platform::Sprite::Load(Format("SpriteAtlas/IGObjectSpriteAtlas/block_0{0}", animal + 1));
}

// The same players each time.
Ranked PlayerAt(int place)
{
    if (place == OWN_PLACE)
        return {"You", 0, 27, 9'876'500 - place * 900};
    // The place is the seed, so a row that is shown again gets the same player. A new draw in
    // between would change the results of those after it.
    platform::Generator chance(place);
    const int animal = chance.Range(0, 6);
    // Scores fall strictly from place to place, as the random part stays below the step of 900.
    // Place 0 gets 9,875,601 to 9,876,500 and place 1 at most 9,875,600.
    return {std::string(ADJECTIVES[chance.Range(0, 6)]) + ' ' + ANIMALS[animal], animal,
            90 - place / 120 + chance.Range(0, 9), 9'876'500 - place * 900 - chance.Range(0, 900)};
}
}

class RankCell final : public QELVerticalTableViewCell
{
public:
    void Show(int place)
    {
        const Ranked player = PlayerAt(place);
        const bool hasMedal = place < 3;
        // Switched off as well as on, so a cell that showed place 2 keeps no medal when it is
        // given place 3.
        Medal->GetObject().SetActive(hasMedal);
        if (hasMedal)
            Medal->sprite = platform::Sprite::Load(Format("UI/medal_{0}", place + 1));
        Place->text = Format("{0:#,##0}", place + 1);
        Place->style.Change([hasMedal](platform::TextStyle& style) { style.size = hasMedal ? 28 : 32; });
        Place->GetRect().SetAnchoredPosition({58, hasMedal ? -10.f : 2.f});
        Animal->sprite = AnimalPicture(player.animal);
        Name->text = player.name;
        Level->text = Format("Lv. {0}", player.level);
        Score->text = Format("{0:#,##0}", player.score);
        Back->SetColor(place == OWN_PLACE ? platform::Color::Of255(255, 226, 140) : platform::Color());
    }

    Ref<Picture> Back;
    Ref<Picture> Medal;
    Ref<Label> Place;
    Ref<Picture> Animal;
    Ref<Label> Name;
    Ref<Label> Level;
    Ref<Label> Score;
};
FIELDS(RankCell, Back, Medal, Place, Animal, Name, Level, Score)

class RankList final : public QELVerticalTableView
{
public:
    void OnCreated() override
    {
        QELVerticalTableView::OnCreated();
        SetTotalCellCount(PLAYERS);
        EnableInitTween(0.05f, 0.1f, platform::Ease::OUT_CUBIC);
        Refresh();
    }
    void ShowFirst() { LocateCell(0, ERangeAnchor::FRONT, 0.6f); }
    void ShowOwn() { LocateCell(OWN_PLACE, ERangeAnchor::CENTER, 1); }

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override
    {
        // The cast is not checked, so the cells of this list must be RankCell objects.
        static_cast<RankCell&>(cell).Show(index);
    }
};
FIELDS(RankList)

class LeagueCell final : public QELHorizontalTableViewCell
{
public:
    Ref<Picture> Back;
    Ref<Picture> Icon;
    Ref<Label> Title;
    Ref<Label> Text;
};
FIELDS(LeagueCell, Back, Icon, Title, Text)

class LeagueList final : public QELHorizontalTableView
{
public:
    void OnCreated() override
    {
        QELHorizontalTableView::OnCreated();
        LocateCell(2, ERangeAnchor::CENTER);
    }

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override
    {
        auto& league = static_cast<LeagueCell&>(cell);
        league.Icon->sprite = AnimalPicture(index);
        // The index must stay below 6, the length of ANIMALS. Index 2 gives "Chick League" and
        // 3,000 coins.
        league.Title->text = Format("{0} League", ANIMALS[index]);
        league.Text->text = Format("The winner gets {0:#,##0} coins!", (index + 1) * 1000);
    }
};
FIELDS(LeagueList)

// It begins at the top and goes to the player's own place.
class RankingSample final : public QelUI
{
public:
    void OnFirstFrame() override { StartRoutine(Co_ShowOwn()); }
    void ShowFirst() { Players->ShowFirst(); }
    void ShowOwn() { Players->ShowOwn(); }

    Ref<RankList> Players;

private:
    platform::Routine Co_ShowOwn()
    {
        co_await platform::Seconds(2.5f);
        if (Players->currentContentLocation() == 0) // nobody plays yet
            ShowOwn();
    }
};
FIELDS(RankingSample, Players, ShowFirst, ShowOwn)
}
