/*
 * Holds the fixed table of made-up people and the mixing function behind choices that must come
 * out the same again. People() hands out a view of the table, which has static storage, so the
 * span and its texts stay valid for the whole run. Fate keeps no state: its result depends on its
 * two arguments alone.
 */
#include "standin/people/People.h"

#include "platform/data/Format.h"

namespace standin
{
namespace
{
// Of those who have cleared all stages, the latest ones too: nobody who does so is alone in the top league.
constexpr int BEHIND_LAST_STAGE = 61;

// The rows run from the highest stage down to 0, not by host id. Rows that end early have no
// guild, since `club` defaults to empty. Guild names are repeated as plain text, so members of one
// guild need exactly the same spelling.
constexpr Person PEOPLE[] = {
    // host id, name, picture, stage, is a friend, guild
    {"700001", "하늘다람쥐", 12, BEHIND_LAST_STAGE, true, "수달네항구"},
    {"700002", "Rosalind", 109, BEHIND_LAST_STAGE, false, "AcornClub"},
    {"700046", "별지기", 370, BEHIND_LAST_STAGE, false, "별똥별우체국"},
    {"700003", "복숭아요정", 206, BEHIND_LAST_STAGE, false, "달빛다락방"},
    {"700047", "Comet", 62, BEHIND_LAST_STAGE, false, "별똥별우체국"},
    {"700004", "Captain Otter", 303, 50, true, "수달네항구"},
    {"700048", "우주먼지", 159, 48, false, "별똥별우체국"},
    {"700005", "달빛산책", 400, 46, false, "달빛다락방"},
    {"700049", "Stella May", 256, 44, false, "별똥별우체국"},
    {"700006", "Marigold", 92, 43, false, "수달네항구"},
    {"700040", "Hazel", 193, 41, false, "AcornClub"},
    {"700007", "꼬마당근", 189, 39, true, "수달네항구"},
    {"700038", "솜사탕구름", 311, 36, false, "달빛다락방"},
    {"700008", "Teddy Oak", 286, 35, false, "AcornClub"},
    {"700043", "Juniper", 79, 33, false, "AcornClub"},
    {"700009", "라떼한잔", 383, 31, false, "달빛다락방"},
    {"700045", "파도소리", 273, 30, false, "수달네항구"},
    {"700039", "옥상정원", 96, 28, false, "달빛다락방"},
    {"700010", "Pip", 75, 27, true, "수달네항구"},
    {"700041", "Uncle Fig", 290, 26, false, "AcornClub"},
    {"700011", "봄날의곰", 172, 23, false, "달빛다락방"},
    {"700044", "Mackerel Joe", 176, 22, false, "수달네항구"},
    {"700012", "Lemon Drop", 269, 19, false, "AcornClub"},
    {"700014", "Old Barnaby", 58, 17, false},
    {"700013", "퍼즐할머니", 366, 15, true, "달빛다락방"},
    {"700015", "초코송송", 155, 14, false},
    {"700042", "Biscuit", 387, 13, false, "AcornClub"},
    {"700016", "Fern", 252, 12, true},
    {"700017", "느긋한거북", 349, 7, false},
    {"700018", "Nutmeg", 41, 7, false},
    {"700019", "딸기우유", 138, 6, true},
    {"700020", "Skipper", 235, 5, false},
    {"700021", "낮잠고양이", 332, 5, true},
    {"700022", "Dandelion", 24, 4, false},
    {"700023", "호박마차", 121, 3, true},
    {"700024", "Wren", 218, 2, true},
    {"700025", "새싹이", 315, 2, false},
    {"700026", "Olive", 7, 0, true},
    {"700027", "김밥소풍", 104, 0, true},
    {"700028", "Jasper", 201, 0, true},
    {"700029", "반짝조개", 298, 0, true},
    {"700030", "Tilly", 395, 0, true},
    {"700031", "우산장수", 87, 0, true},
    {"700032", "Hugo", 184, 0, true},
    {"700033", "노을빛", 281, 0, true},
    {"700034", "Minnow", 378, 0, true},
    {"700035", "군고구마", 70, 0, true},
    {"700036", "Bramble", 167, 0, true},
    {"700037", "종이배", 264, 0, true},
};
}

std::string Person::PictureUrl() const
{
    // The number is padded to three digits: picture 7 gives random_profile_007.png.
    return platform::Format("https://content.example.com/ProfileThumbnail/random_profile_{0:000}.png",
                            picture);
}

std::span<const Person> People()
{
    return PEOPLE;
}

uint64_t Fate(uint64_t who, uint64_t when)
{
    // Unsigned products wrap at 64 bits, which is well defined. The two factors differ, so the
    // order of the arguments counts: (1, 2) and (2, 1) give different numbers. Changing a constant
    // changes what everybody does.
    uint64_t mixed = who * 0x9E3779B97F4A7C15 + when * 0xD1B54A32D192ED03;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
    return mixed ^ (mixed >> 31);
}
}
