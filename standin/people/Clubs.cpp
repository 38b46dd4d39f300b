#include "standin/people/Clubs.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Text.h"

#include <algorithm>
#include <array>

using game::StringHelper::Split;

namespace standin
{
namespace
{
constexpr std::string_view ATTIC = R"(퍼즐할머니: 얘들아, 밥은 먹고 퍼즐하니?
라떼한잔: 라떼도 밥으로 쳐 주시나요?
퍼즐할머니: 안 쳐준다.

달빛산책: 오늘 달이 꼭 병아리 블록처럼 생겼어요.
봄날의곰: 세 개 모이면 터지나요?
달빛산책: 그럼 밤이 너무 길어지겠죠.

복숭아요정: 저 방금 한 번 남기고 깼어요!!
솜사탕구름: 손에 땀 났겠다
복숭아요정: 지금 폰이 미끄러워요
복숭아요정: emoji_c_1-1

라떼한잔: 폭탄이랑 로켓 합치는 게 그렇게 좋다면서요
옥상정원: 저는 아까워서 못 합쳐요. 둘 다 예쁘잖아요.
라떼한잔: 그래서 졌군요
옥상정원: 예쁘게 졌어요.

봄날의곰: 겨울잠 자고 왔는데 하트가 다섯 개 그대로네요
퍼즐할머니: 다섯 개가 꽉 찬 거란다.
봄날의곰: 그럼 더 잘걸
봄날의곰: emoji_d_1-2

옥상정원: 방울토마토에 이름 붙였어요. 콤보, 보너스, 한판더.
복숭아요정: 한판더 너무 귀여워요 ㅋㅋㅋ
옥상정원: 걔가 제일 안 익어요.

솜사탕구름: 구름 스테이지는 왜 없을까요
달빛산책: 있어도 금방 지나갈 거예요. 구름이니까.

퍼즐할머니: 손주가 이 판 깨 달라고 폰을 맡기고 갔어.
라떼한잔: 깨셨어요?
퍼즐할머니: 세 판 더 나갔지. 아직 말 안 했어.
복숭아요정: emoji2_b_1-3

라떼한잔: 커피 내리는 동안 한 판만 했는데
라떼한잔: 커피가 식었어요
달빛산책: 아이스로 드세요.

복숭아요정: 하트 보내 주신 분 누구예요? 복 받으세요!
봄날의곰: 저예요. 자다가 눌렀어요.
복숭아요정: 계속 주무세요!!

달빛산책: 다락방 창문 열어 뒀어요. 별 들어오라고.
솜사탕구름: 별 세 개 들어왔어요!
퍼즐할머니: 발은 닦고 들어왔지?)";

constexpr std::string_view ACORNS = R"(Uncle Fig: Why did the block cross the board?
Biscuit: why
Uncle Fig: To get to the other slide.
Rosalind: I am leaving this guild.

Hazel: I have 214 items saved up for winter.
Teddy Oak: Hazel, dear, it's fine to use one.
Hazel: It's fine to have 214.

Biscuit: is it normal to get hungry from the cookie stages
Juniper: Perfectly. I once watered my tablet after the garden ones.
Biscuit: did it grow
Juniper: It updated.

Rosalind: Three stars. First try. Just saying.
Lemon Drop: Eleventh try. I heard you counting.
Rosalind: emoji_a_1-3

Teddy Oak: Morning, all. Kettle's on.
Juniper: Chamomile, please.
Biscuit: toast please
Teddy Oak: It's a kettle, Biscuit.

Lemon Drop: I beat the purple stage by dropping my phone.
Uncle Fig: That's what I call a special move.
Hazel: Which side did it land on? Asking for a friend.

Juniper: If you wait a moment before each move, you see twice as much.
Biscuit: I waited and my toast burned
Juniper: But you saw it.

Hazel: Somebody sent me a heart. I've put it somewhere safe.
Teddy Oak: You play with those, Hazel.
Hazel: Somewhere VERY safe.

Uncle Fig: I used to hate these puzzles. Then it clicked.
Lemon Drop: emoji_b_1-2

Rosalind: Tip: make your bombs low on the board. Everything above them falls for free.
Biscuit: you're so smart
Rosalind: I know. But thank you.

Teddy Oak: Don't forget the bag today. Whoever turned up yesterday gets a share.
Lemon Drop: I turned up twice!
Teddy Oak: Once counts, love.)";

constexpr std::string_view HARBOUR = R"(Captain Otter: All hands on deck! And by hands I mean hearts.
꼬마당근: 선장님 저 손 두 개 다 들었어요!
Captain Otter: That's the spirit, sailor carrot.

하늘다람쥐: 하늘에서 보니까 이 판은 왼쪽부터 깨야 해요
파도소리: 저는 그냥 파도에 맡겼는데 깨졌어요
하늘다람쥐: emoji2_a_1-2

Mackerel Joe: Soup's ready. It's fish again.
Pip: What kind?
Mackerel Joe: Not my cousin, that's all I'll say.

꼬마당근: 저 오늘 시험 백 점 맞았어요!
Marigold: Well done, little one! Go and play, you've earned it.
파도소리: 백 점이면 별 몇 개야?
꼬마당근: 별 백 개요!!

Pip: I'm small, but my combos aren't.
Captain Otter: I've seen them, Pip. I had to hold on to the mast.

파도소리: 급할 거 없어요. 판은 안 도망가요.
하늘다람쥐: 턴은 도망가던데요
파도소리: 아.

Marigold: Who left their rockets lying about the deck again?
Pip: They're saved for later!
Marigold: I stepped on one. I'm in the next episode now.

Captain Otter: I lost my treasure map. It was on stage 32.
꼬마당근: 제가 아까 3등분해서 터뜨렸어요
Captain Otter: emoji_e_1-2

Mackerel Joe: Anyone low on hearts? I've got plenty. Smell a bit of mackerel, mind.
하늘다람쥐: 괜찮아요, 멀리서 받을게요!

파도소리: 오늘 바다 잔잔하네요. 퍼즐하기 좋은 날.
Marigold: I agree, whatever you said. It sounded lovely.

Pip: How do you beat the crates in the corner?
Captain Otter: Politely, then with a bomb.)";

constexpr std::string_view POST_OFFICE =
    R"(별지기: 오늘 들어온 소원 마흔두 통. 서른아홉 통이 "한 턴만 더"예요.
우주먼지: 하나는 제 거예요
별지기: 다섯 통이 그쪽 거던데요.

Comet: Sorry I'm late!
Stella May: You're seventy-five years early, actually.
Comet: I'll come back.

우주먼지: 저는 그냥 먼지니까 천천히 할게요
별지기: 별도 처음엔 다 먼지였어요.
우주먼지: emoji_c_1-2

Stella May: Three stars on the heart-shaped stage. I'm having them framed.
Comet: I passed it at great speed. Did I win?
Stella May: You lost at great speed.

별지기: 깨기 어려운 판은 위쪽보다 아래쪽부터 보세요.
우주먼지: 인생도 그런가요
별지기: 인생은 점심부터요.

Comet: Quick match, anyone? I do everything quick.
Stella May: Even losing.
Comet: Especially losing!

우주먼지: 우편함에 하트가 와 있었어요. 누가 보내 주셨나요
별지기: 발신인이 "우주"라고만 되어 있네요.
Stella May: emoji2_f_1-3

Stella May: I made a wish and the game gave me a mirror ball.
Comet: What did you wish for?
Stella May: Breakfast.

별지기: 오늘 야간 근무는 제가 할게요. 별 보기 좋은 날이에요.
우주먼지: 그럼 저는 떠다닐게요.)";

constexpr Club CLUBS[] = {
    {"달빛다락방", "달빛산책", "복숭아요정", "밤에 모여 차 마시며 퍼즐해요. 잠옷 환영!", 4, false, 12, 4,
     ATTIC},
    {"AcornClub", "Teddy Oak", "Rosalind", "Kind people, bad jokes, plenty of snacks.", 2, false, 12, 3,
     ACORNS},
    {"수달네항구", "Captain Otter", "하늘다람쥐", "Ahoy! 하트는 나눠 먹어요. Knock first.", 7, true, 12, 5,
     HARBOUR},
    {"별똥별우체국", "별지기", "Stella May", "소원 배달합니다. Stars by return of post.", 9, false, 40, 6,
     POST_OFFICE},
};

using Words = std::array<std::string_view, 5>;

constexpr Words WELCOMES_KO{"{0}님 어서 와요! 여기 따뜻한 자리 비워 뒀어요.",
                            "오, 새 친구다! {0}님 반가워요!", "{0}님 환영해요. 간식은 왼쪽 서랍에 있어요.",
                            "{0}님! 우리 방금 {0}님 같은 사람 기다린다고 했어요.",
                            "반가워요 {0}님. 모르는 건 아무나 붙잡고 물어보세요!"};
constexpr Words WELCOMES_EN{"Welcome, {0}! We kept a warm seat for you.", "Oh, a new face! Hello, {0}!",
                            "Hi {0}! Snacks are in the left drawer.",
                            "{0}! We were just saying we needed someone like you.",
                            "Good to have you, {0}. Ask us anything, we love guessing."};

// Where a line is about several topics, the first one counts: who asks how to win hasn't won.
struct Topic
{
    // One of them tells the topic, if a word in AsWords begins with it. The last topic has none.
    std::vector<std::string_view> words;
    Words korean;
    Words english;
};

const std::vector<Topic>& Topics()
{
    static const std::vector<Topic> TOPICS{
        {{"안녕히", "잘 자", "주무세", "내일 봐", "good night", "bye", "see you"},
         {"잘 자요! 좋은 꿈 꿔요.", "내일 또 봐요!", "푹 쉬어요. 별은 어디 안 가요.", "조심히 들어가요!",
          "오늘도 같이 놀아서 좋았어요."},
         {"Good night! Dream of three stars.", "See you tomorrow!", "Rest well. The board will wait.",
          "Bye for now!", "It was lovely having you here."}},
        {{"고마", "감사", "thank", "thx"},
         {"별말씀을요!", "다음엔 제가 부탁할게요 ㅎㅎ", "우리 사이에 뭘요.", "고맙다니 제가 더 고맙네요!",
          "천만에요. 하트는 돌고 도는 거죠."},
         {"Any time!", "You'd do the same for me.", "Oh, it was nothing. Well, it was one heart.",
          "My pleasure!", "What are guild mates for?"}},
        {{"못 ", "안 깨", "안 되", "졌", "어려", "망했", "cant", "cannot", "couldnt", "havent", "lost",
          "hard", "stuck"},
         {"괜찮아요, 다음 판은 착할 거예요.", "거기 저도 열 번은 했어요.",
          "아래쪽부터 터뜨려 봐요. 위는 알아서 내려와요.", "잠깐 쉬고 오면 신기하게 깨져요.",
          "판이 나빴네요. 잘하셨어요."},
         {"Never mind, the next board will be kinder.", "That one took me ten tries.",
          "Try from the bottom. The top comes down by itself.", "Take a break. It helps, oddly.",
          "Bad board. You were great."}},
        {{"?"},
         {"음, 좋은 질문이네요. 저도 궁금해요.", "저는 그럴 때 그냥 폭탄을 써요.",
          "그건 할머니한테 여쭤봐야 해요.", "글쎄요, 일단 해 보면 알겠죠!", "제 생각엔 그래요. 아마도요."},
         {"Hm, good question. I'd like to know, too.", "When in doubt, I use a bomb.",
          "You'd have to ask someone clever.", "Let's try and find out!", "I think so. Probably."}},
        {{"하트", "heart", "도와", "help"},
         {"하트 부탁은 아래 하트 버튼으로 하면 다 같이 보내 줄게요!", "조금만 기다려요, 금방 챙겨 볼게요.",
          "저도 하나 남았는데, 나눠야죠.", "하트는 사랑이죠. 곧 갈 거예요!", "힘내요! 우리가 있잖아요."},
         {"Ask with the heart button and we'll all chip in!", "Hang on, I'll see what I've got.",
          "I'm nearly out myself, but we'll share.", "Hearts are on their way, I'm sure!",
          "Chin up! You've got us."}},
        {{"깼", "이겼", "성공", "i won ", "we won ", "i beat", "cleared", "did it"},
         {"와, 축하해요!!", "역시! 그럴 줄 알았어요.", "대단해요. 저는 아직 거기서 헤매요.", "박수! 짝짝짝!",
          "그 기세로 한 판 더!"},
         {"Wow, congratulations!", "I knew you would!", "Amazing. I'm still stuck there.",
          "Round of applause!", "Quick, play another while you're lucky!"}},
        {{"안녕", "하이", "hello", "hi ", "hey", "morning", "반가"},
         {"안녕하세요! 오늘 하루 어땠어요?", "왔다! 기다렸어요.", "반가워요! 차 한 잔 드릴까요?",
          "안녕! 마침 한 판 끝냈어요.", "어서 와요, 오늘도 별 많이 따요!"},
         {"Hello there! How was your day?", "There you are! We were waiting.", "Hi! Tea?",
          "Hey! I've just finished a round.", "Good to see you! May your stars be three."}},
        {{},
         {"ㅋㅋㅋ 맞아요.", "오, 그렇군요!", "저도 방금 그 생각 했어요.", "듣고 보니 그러네요.",
          "재밌네요. 계속해 줘요!"},
         {"Ha! True.", "Oh, is that so!", "I was thinking just that.", "Now that you mention it...",
          "I like the way you think."}},
    };
    return TOPICS;
}

// In small letters and without apostrophes, with a blank before and after each word. A question mark is one.
std::string AsWords(std::string_view text)
{
    std::string said = platform::ToLower(text);
    for (const std::string_view apostrophe : {"'", "’"})
        game::StringHelper::ReplaceAll(said, apostrophe, "");
    std::string words = " ";
    for (const char letter : said)
    {
        if ((letter & 0x80) != 0 || std::isalnum(static_cast<unsigned char>(letter)) != 0)
            words += letter;
        else if (words.back() != ' ')
            words += ' ';
        if (letter == '?')
            words += "? ";
    }
    return words + ' ';
}
}

std::span<const Club> Clubs()
{
    return CLUBS;
}

std::vector<Club::Talk> Club::Talks() const
{
    std::vector<Talk> all(1);
    for (const std::string_view line : Split(talks, '\n'))
    {
        const size_t colon = line.find(": ");
        if (colon == std::string_view::npos)
            all.emplace_back();
        else
            all.back().push_back({line.substr(0, colon), line.substr(colon + 2)});
    }
    return all;
}

std::string_view Greeting(bool isKorean, size_t draw)
{
    const Words& words = isKorean ? WELCOMES_KO : WELCOMES_EN;
    return words[draw % words.size()];
}

std::string_view Reply(std::string_view text, bool isKorean, size_t draw)
{
    const std::string said = AsWords(text);
    const auto isAbout = [&](const Topic& topic)
    {
        const auto isSaid = [&](std::string_view word)
        { return said.find(' ' + std::string(word)) != std::string::npos; };
        return topic.words.empty() || std::ranges::any_of(topic.words, isSaid);
    };
    const Topic& topic = *std::ranges::find_if(Topics(), isAbout);
    const Words& words = isKorean ? topic.korean : topic.english;
    return words[draw % words.size()];
}
}
