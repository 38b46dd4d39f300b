/*
 * Writes small XML templates into a temporary folder, lets the platform build objects from them
 * and compares those with what the files say. The classes at the top are the material: FIELDS
 * lists what a file may set, and TEMPLATE ties a class to a path. The suite's setup points
 * RESOURCES at the folder and writes Prefab/Reward, which many tests share. Each test has its own
 * World, but the folder lasts for the whole suite, so tests that write faulty files remove them
 * before FindTemplateErrors searches the folder again.
 */
#include "platform/scene/template/Template.h"
#include "platform/data/Files.h"
#include "platform/data/NamedEnum.h"
#include "platform/scene/Layers.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Classes.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/ObjectAttribute.h"
#include "platform/scene/template/Prefab.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

using namespace platform;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
// COIN is 0 and HEART is 7, so the value and the position in the list differ. A name outside the
// list, like STONE, is an error.
NAMED_ENUM(Goods, int, COIN, HEART = 7);

// A type that brings its own reading.
struct Tint
{
    int code = 0;
};
// Returning false is what rejects a text: tint='blue' ends in the error that tint can't be "blue".
// The code is overwritten in either case.
bool FromText(std::string_view text, Tint& tint)
{
    tint.code = text == "red" ? 0xFF0000 : 0;
    return text == "red";
}

struct Prize
{
    // Zero is COIN, which an Item without a type keeps.
    Goods type{};
    int count = 1;
    // A plain Ref has to find its object. When the file gives no path, the field's own name is
    // looked for, so an empty Item, and `best` too, get the object called Icon.
    Ref<Object> Icon;
};
FIELDS(Prize, type, count, Icon)

class Caption : public Behaviour
{
public:
    std::string text = "none";
    Tint tint;
};
FIELDS(Caption, text, tint)

class Window : public Behaviour
{
public:
    bool isDimmed = true;
    // Bound by its name to a Caption further down unless the file gives a path. A Window without
    // such a Caption fails to load.
    Ref<Caption> Title;
    int opened = 0;

    void OnOpen(int times) { opened += times; }
    void OnClose() { opened = 0; }
};
// The methods stand beside the fields so that CallMethod finds them by name. `opened` is not
// listed, so it is no field to a template.
FIELDS(Window, isDimmed, Title, OnOpen, OnClose)

class Clickable // A second base, so that fields don't begin where the object does.
{
public:
    virtual ~Clickable() = default;
    int clicks = 0;
};

class Reward : public Clickable, public Window
{
public:
    // Title is used without a test, which works only because references are bound before OnCreated
    // is called, in a loaded tree as well as in a clone.
    void OnCreated() override { titleWhenCreated = Title->text; }
    // `state` is in no FIELDS list, so a clone gets it only through this method.
    void CopyState(const Reward& source) { state = source.state; }

    const std::vector<Ref<Caption>>& Rows() const { return Row; }
    const std::vector<Prize>& Prizes() const { return _prizes; }

    std::string titleWhenCreated;
    int state = 0;
    // The length is fixed: a file that sets this must give exactly 3 values, and '1, 2' is
    // refused.
    std::array<float, 3> times{1, 2, 3};
    // A list in the file replaces the default instead of adding to it, so "kept" is gone after
    // loading.
    std::vector<std::string> texts{"kept"};
    Vec2 size;
    Prize best;
    // Unlike a Ref it may stay empty: Prefab/Reward has no object called Hint and still loads.
    OptionalRef<Caption> Hint;

private:
    // Filled from objects whose names are the field's name and a number from 1: Row1 becomes
    // Row[0], Row2 becomes Row[1].
    std::vector<Ref<Caption>> Row;
    std::vector<Prize> _prizes;
};
FIELDS(Reward, times, texts, size, best, Hint, Row, _prizes)
TEMPLATE(Reward, "Prefab/Reward")
TEMPLATE(Caption, "Prefab/Reward") // The path is taken by mistake.

class NeedsNumber : public Behaviour
{
public:
    // Without a default constructor, neither a file nor Clone can make one; both refusals are
    // tested below.
    explicit NeedsNumber(int) {}
};
FIELDS(NeedsNumber)

class Twin : public Behaviour
{
};
FIELDS(Twin)
namespace other
{
// Has the same unqualified name as the class above, so a Twin element in a file can't be resolved.
class Twin : public Behaviour
{
};
FIELDS(Twin)
}

// Only labels have a size of this kind; `at` then counts from it.
const ObjectAttribute WIDTH("width",
                            [](Object& object, std::string_view text)
                            {
                                // Runs before `at`, whatever order the file has them in: width="3"
                                // sets the scale to 3, and at="1 2" then lands on (3, 6).
                                object.SetScale(ValueOf<float>(text));
                                return object.Get<Caption>() != nullptr;
                            });
const ObjectAttribute AT("at",
                         [](Object& object, std::string_view text)
                         {
                             // False leaves the attribute to the platform's own `at`, which also
                             // takes a third number, as for Body with its -3.
                             if (!object.Get<Caption>())
                                 return false;
                             object.SetPosition(ValueOf<Vec2>(text) * object.Scale().x);
                             return true;
                         });

class TemplateTest : public testing::Test
{
protected:
    static void SetUpTestSuite()
    {
        folder = testing::TempDir() + "templates";
        // A run that broke off may have left files behind, and FindTemplateErrors would count
        // theirs as well.
        std::filesystem::remove_all(folder);
        // getenv returns null for a variable that isn't set, and a std::string must not be made
        // from null.
        before = std::getenv("RESOURCES") ? std::getenv("RESOURCES") : "";
        setenv("RESOURCES", folder.c_str(), 1);
        // Has to come before any file naming the layer is read; an unknown layer is an error, as
        // with Popp below.
        Layers::Define({"Popup"});
        Write("Prefab/Reward", R"(
<Reward layer="Popup" size="10 20" times="1.5, 2, 4" isDimmed="false">
    <Object name="Body" at="1 2 -3" scale="2" rotation="90">
        <Caption name="Title" text="Hello"/>
        <Caption name="Row1" active="false"/>
        <Object name="Row2"><Caption text="second" enabled="false"/></Object>
        <Object name="Icon"/>
        <Object name="Icons"><Object name="Coin"/></Object>
    </Object>
    <_prizes>
        <Item type="HEART" count="3" Icon="Icons/Coin"/>
        <Item/>
    </_prizes>
    <texts><Item>a, b</Item><Item>c</Item></texts>
</Reward>)");
    }
    static void TearDownTestSuite()
    {
        setenv("RESOURCES", before.c_str(), 1);
        std::filesystem::remove_all(folder);
    }

    static void Write(const std::string& path, std::string_view text)
    {
        Files::Write(folder + "/" + path + ".xml", text);
    }

    // Turns only a TemplateError into text; any other exception goes on and fails the test. If
    // loading succeeds, the new objects stay in the world.
    static std::string ErrorOf(std::string_view path)
    {
        try
        {
            Instantiate(path);
        }
        catch (const TemplateError& error)
        {
            return error.what();
        }
        return "no error";
    }

    // Static because SetUpTestSuite fills them before the first fixture is made.
    static inline std::string folder, before;
    World world;
};

TEST_F(TemplateTest, BindsTheFieldsOfAClassAndOfItsBase)
{
    auto& reward = Instantiate<Reward>();
    const Object& root = reward.GetObject();
    const Object& body = *root.Find("Body");

    EXPECT_EQ(root.Name(), "Reward");
    EXPECT_EQ(reward.titleWhenCreated, "Hello") << "the tree is whole before it is activated";
    EXPECT_FALSE(reward.isDimmed);
    EXPECT_EQ(reward.size, (Vec2{10, 20}));
    EXPECT_THAT(reward.times, ElementsAre(1.5f, 2, 4));
    // An Item is one text and keeps its comma, whereas the attribute `times` is split at its
    // commas.
    EXPECT_THAT(reward.texts, ElementsAre("a, b", "c"));

    ASSERT_EQ(reward.Rows().size(), 2u);
    EXPECT_EQ(&reward.Rows()[0]->GetObject(), body.Find("Row1"));
    // `active` in the file belongs to the object, `enabled` to the behaviour. Row1 uses the first
    // and Row2 the second, hence the different checks.
    EXPECT_FALSE(reward.Rows()[0]->GetObject().IsActive());
    EXPECT_EQ(reward.Rows()[1]->text, "second");
    EXPECT_FALSE(reward.Rows()[1]->IsActive());

    ASSERT_EQ(reward.Prizes().size(), 2u);
    EXPECT_EQ(reward.Prizes()[0].type, Goods::HEART);
    EXPECT_EQ(reward.Prizes()[0].count, 3);
    EXPECT_EQ(reward.Prizes()[0].Icon, body.Find("Icons/Coin"));
    EXPECT_EQ(reward.Prizes()[1].count, 1) << "the class's own default";
    EXPECT_EQ(reward.Prizes()[1].Icon, body.Find("Icon"));
    EXPECT_EQ(reward.best.Icon, body.Find("Icon"));
    EXPECT_FALSE(reward.Hint);

    EXPECT_EQ(body.Position(), Vec3(1, 2, -3));
    EXPECT_EQ(body.Scale(), (Vec2{2, 2}));
    EXPECT_EQ(body.Rotation(), 90);
    // Body gives no layer itself; it has the one set on the root.
    EXPECT_EQ(Layers::Name(body.Layer()), "Popup");
}

TEST_F(TemplateTest, ThePathMayBeInAnyLetterCase)
{
    // The name follows the spelling of the file on disk, not that of the path asked for.
    EXPECT_EQ(Instantiate("PREFAB/reward").Name(), "Reward");
}

TEST_F(TemplateTest, OtherLayersAddAttributes)
{
    Write("Attributes",
          R"(<Object><Caption name="A" at="1 2" width="3"/><Object name="B" at="1 2"/></Object>)");
    const Object& root = Instantiate("Attributes");
    EXPECT_EQ(root.Find("A")->Position(), Vec3(3, 6)) << "the position is set last";
    EXPECT_EQ(root.Find("B")->Position(), Vec3(1, 2));
}

TEST_F(TemplateTest, NestedTemplatesAreChangedFromOutside)
{
    Write("Nested/Row", R"(
<Window isDimmed="false">
    <Object name="Frame"><Caption name="Title" text="row" tint="red"/></Object>
</Window>)");
    // Inside a Template, a plain name or path changes an object that exists, and a + before the
    // last name creates one. Second therefore ends up with Frame and two Dots as children, and its
    // Title keeps the red tint because only the text is given anew.
    Write("Nested/List", R"(
<Object name="List">
    <Template src="nested/ROW"/>
    <Template src="Nested/Row" name="Second" isDimmed="true" at="0 -50">
        <Caption name="Frame/Title" text="changed"/>
        <Caption name="Frame/+More" text="added"/>
        <Object name="+Dot"/>
        <Object name="+Dot"/>
    </Template>
</Object>)");
    // The root of a file may itself be a Template. The result is named after this file although
    // the inner root is called List, and Second is changed in place, so there are still two
    // children.
    Write("Nested/Variant",
          R"(<Template src="Nested/List"><Object name="Second" active="false"/></Template>)");

    const Object& list = Instantiate("Nested/List");
    ASSERT_EQ(list.ChildCount(), 2);
    EXPECT_EQ(list.Child(0).Name(), "Row");
    EXPECT_EQ(list.Child(0).Get<Window>()->Title->text, "row");
    EXPECT_FALSE(list.Child(0).Get<Window>()->isDimmed);

    const Object& second = list.Child(1);
    EXPECT_EQ(second.Position(), Vec3(0, -50));
    EXPECT_TRUE(second.Get<Window>()->isDimmed);
    EXPECT_EQ(second.Get<Window>()->Title->text, "changed");
    EXPECT_EQ(second.Get<Window>()->Title->tint.code, 0xFF0000);
    EXPECT_EQ(second.Find("Frame/More")->Get<Caption>()->text, "added");
    EXPECT_EQ(second.ChildCount(), 3) << "two new objects may share a name";

    const Object& variant = Instantiate("Nested/Variant");
    EXPECT_EQ(variant.Name(), "Variant");
    EXPECT_EQ(variant.ChildCount(), 2);
    EXPECT_FALSE(variant.Child(1).IsActive());
}

TEST_F(TemplateTest, ErrorsNameFileAndLine)
{
    const struct
    {
        std::string_view text;
        // What has to follow the file's path, beginning with the line number. Some texts contain a
        // Title or an Icon only so that a missing reference isn't reported instead of the error
        // that is meant.
        std::string_view error;
    } cases[] = {
        {"<Object>\n<Object name='a'>\n</Object>", "3: "},
        {"<Object>\n<Labl name='a'/></Object>", "2: there is no class or field Labl"},
        {"<Labl/>", "1: there is no class Labl"},
        {"<Object>\n\n<Caption name='a' txt='b'/></Object>", "3: Caption has no field or attribute txt"},
        {"<Object><Caption at='1 2'/></Object>", "1: Caption has no field at"},
        {"<Object at='1 b'/>", "1: bad value \"1 b\""},
        {"<Caption tint='blue'/>", "1: tint can't be \"blue\""},
        {"<Window/>", "1: no Caption called Title in "},
        {"<Window Title='Body/Title'/>", "1: Title: no Caption at \"Body/Title\""},
        {"<Reward times='1, 2'><Caption name='Title'/></Reward>", "1: times takes 3 items, not 2"},
        {"<Reward>\n<_prizes>\n<Item type='STONE'/></_prizes><Caption name='Title'/><Object "
         "name='Icon'/></Reward>",
         "3: type can't be"},
        {"<Reward>\n<_prizes><Item cont='1'/></_prizes><Caption name='Title'/><Object name='Icon'/></Reward>",
         "2: Prize has no field cont"},
        {"<Twin/>", "1: several classes are called Twin"},
        {"<NeedsNumber/>", "1: class NeedsNumber is no behaviour"},
        {"<Object><Prize name='a'/></Object>", "1: class Prize is no behaviour"},
        {"<Object>\n<Template src='Nowhere'/></Object>", "2: there is no template Nowhere"},
        {"<Object>\n<Template src='Wrong/17'/></Object>", "2: template wrong/17 contains itself"},
        {"<Object>\n<Object/></Object>", "2: an object needs a name"},
        {"<Object>\n<Object name='a/b'/></Object>", "2: there is no object a"},
        {"<Object layer='Popp'/>", "1: there is no layer Popp"},
        {"<Camera layers='Default, Popp'/>", "1: layers can't be"},
        {"<Canvas sorting='Popp 3'/>", "1: sorting can't be"},
        {"<Template src='Prefab/Reward'>\n<Object name='Bdy'/></Template>", "2: there is no Bdy to change"},
        {"<Template src='Prefab/Reward'><Object name='Body'>\n<Caption name='Titel'/></Object></Template>",
         "2: there is no Titel to change"},
    };
    // The numbers name the files, so the 17th case is Wrong/17, the one that contains itself.
    // Putting a case in before it means changing the number in its text.
    int number = 1;
    for (const auto& [text, error] : cases)
    {
        const std::string path = "Wrong/" + std::to_string(number++);
        Write(path, text);
        EXPECT_THAT(ErrorOf(path), testing::StartsWith("resources/" + path + ".xml:" + std::string(error)));
    }
    EXPECT_TRUE(world.Roots().empty()) << "nothing is left of them";

    EXPECT_EQ(ErrorOf("Nowhere"), "there is no template resources/Nowhere.xml");
    EXPECT_FALSE(TemplateExists("Nowhere"));
    EXPECT_TRUE(TemplateExists("prefab/reward"));
    EXPECT_THROW(Instantiate<Caption>("Prefab/Reward"), TemplateError);

    const std::vector<std::string> found = FindTemplateErrors();
    // The 24 cases give one error each, and Caption, whose TEMPLATE leads to a file with no
    // Caption at its root, gives the 25th. Files left by the earlier tests are correct and add
    // nothing.
    EXPECT_EQ(found.size(), std::size(cases) + 1);
    EXPECT_THAT(found, Contains("resources/Prefab/Reward.xml:2: the root has no Caption"));
    std::filesystem::remove_all(folder + "/Wrong");
}

TEST_F(TemplateTest, NoFileCanExhaustTheStackOrTheMemory)
{
    const auto repeated = [](std::string_view text, int times)
    {
        std::string all;
        for (; times > 0; --times)
            all += text;
        return all;
    };
    constexpr int DEEP = 100'000;
    Write("Bad/Objects", repeated("<Object name='a'>", DEEP) + repeated("</Object>", DEEP));
    Write("Bad/Fields",
          "<Reward><texts>" + repeated("<Item>", DEEP) + repeated("</Item>", DEEP) + "</texts></Reward>");
    // Nested objects and nested items of a field are tried separately, as both could recurse. Each
    // must end in an error before the stack does.
    EXPECT_THAT(ErrorOf("Bad/Objects"), testing::EndsWith("elements are nested too deeply"));
    EXPECT_THAT(ErrorOf("Bad/Fields"), testing::EndsWith("elements are nested too deeply"));

    // Each holds the one before it, or holds it ten times.
    Write("Bad/Chain0", "<Object/>");
    // Crowd9 is only nine templates deep but would hold a billion copies of Crowd0, so the limit
    // on the number of objects has to stop it, not the one on depth.
    Write("Bad/Crowd0", "<Object/>");
    for (int i = 1; i <= 200; ++i)
    {
        const std::string before = std::to_string(i - 1) + "'/>";
        Write("Bad/Chain" + std::to_string(i), "<Object><Template src='Bad/Chain" + before + "</Object>");
        Write("Bad/Crowd" + std::to_string(i),
              "<Object>" + repeated("<Template src='Bad/Crowd" + before, 10) + "</Object>");
    }
    EXPECT_THAT(ErrorOf("Bad/Chain200"), testing::EndsWith("elements are nested too deeply"));
    EXPECT_THAT(ErrorOf("Bad/Crowd9"), testing::EndsWith("there are too many objects"));
    for (int i = 0; i <= 200; ++i) // Read one by one, none is nested in another's reading.
        ErrorOf("Bad/Chain" + std::to_string(i));
    // The shorter chains have all been asked for by now, and still the whole depth has to count. A
    // limit on readings within readings would let this one pass.
    EXPECT_THAT(ErrorOf("Bad/Chain200"), testing::EndsWith("elements are nested too deeply"));
    std::filesystem::remove_all(folder + "/Bad");
}

TEST_F(TemplateTest, TheCheckFindsCallsThatNobodyAnswers)
{
    // No Window is in this tree, so "OnOpen 2" is accepted because some class lists such a method.
    // OnOpn matches none, and "two" is no number for the int of OnOpen; being inactive doesn't
    // spare the Toggle.
    Write("Calls", R"(
<Object>
    <Button name="Good" calls="OnOpen 2"><Picture name="Face"/></Button>
    <Button name="Bad" calls="OnOpn"/>
    <Toggle name="Worse" calls="OnOpen two" active="false"/>
</Object>)");
    const std::vector<std::string> found = FindTemplateErrors();
    EXPECT_THAT(found, Contains(HasSubstr("Calls.xml")).Times(2));
    EXPECT_THAT(found, Contains(HasSubstr("Bad calls OnOpn")));
    std::filesystem::remove(folder + "/Calls.xml");
}

TEST_F(TemplateTest, TheCheckFindsReferencesThatCouldMeanEitherOfTwo)
{
    Write("Twice/Row", "<Window><Caption name='Title'/></Window>");
    // Row/Title and Body/Title are both two levels below the root, so neither is nearer.
    Write("Twice/Doubtful", R"(
<Window>
    <Template src="Twice/Row"/>
    <Object name="Body"><Caption name="Title"/></Object>
</Window>)");
    // Two ways out of the doubt: here the path is given, and in Nearer a Title one level down wins
    // over the one in Row at two levels.
    Write("Twice/Named", "<Template src='Twice/Doubtful' Title='Body/Title'/>");
    Write("Twice/Nearer", "<Window><Template src='Twice/Row'/><Caption name='Title'/></Window>");
    const std::vector<std::string> found = FindTemplateErrors();
    EXPECT_THAT(found, Contains(HasSubstr("Twice/")).Times(1));
    EXPECT_THAT(found, Contains(HasSubstr("Doubtful.xml:2: several equally near objects are called Title")));
    std::filesystem::remove_all(folder + "/Twice");
}

TEST_F(TemplateTest, OnlyWhatTenScenesHadNoUseForIsReadAgain)
{
    const auto write = [](std::string_view text)
    {
        for (const char* path : {"Often", "Rarely"})
            Write(path, "<Caption text='" + std::string(text) + "'/>");
    };
    write("old");
    Instantiate("Often");
    // Holding a Prefab doesn't count as using its template: this one is forgotten although
    // `rarely` lives on.
    const Prefab rarely = Prefab::Load("Rarely");
    write("new");
    // Eleven turns: the first call ends the scene in which Rarely was loaded, and ten more follow
    // without any use of it. Often is used in each turn and so keeps its old text.
    for (int scene = 0; scene <= 10; ++scene)
    {
        EXPECT_EQ(Instantiate<Caption>("Often").text, "old");
        ForgetOldTemplates();
    }
    EXPECT_EQ(Instantiate<Caption>("Often").text, "old");
    EXPECT_EQ(rarely.Instantiate().Get<Caption>()->text, "new");
    for (const char* path : {"/Often.xml", "/Rarely.xml"})
        std::filesystem::remove(folder + path);
}

TEST_F(TemplateTest, ClonesReferToTheirOwnParts)
{
    auto& source = Instantiate<Reward>();
    Object& outside = Object::Create("outside");
    source.Title->text = "now";
    source.state = 5;
    source.best.Icon = &outside;
    source.Rows()[1]->GetObject().SetPosition({7, 8});
    // Added after loading, it can only reach the copy if the live tree is cloned and not the
    // template.
    Object::Create("late", source.GetObject().Find("Body"));

    auto& copy = Clone(source, &source.GetObject(), {.suffix = CLONE_SUFFIX});
    const Object& root = copy.GetObject();
    EXPECT_EQ(source.GetObject().Find("Reward(Clone)"), &root);
    EXPECT_EQ(root.ChildCount(), 1) << "a copy inside its source doesn't hold itself";
    EXPECT_TRUE(root.Find("Body/late"));

    // OnCreated runs for the copy after its fields are filled, so it sees "now" where the source
    // saw "Hello".
    EXPECT_EQ(copy.titleWhenCreated, "now");
    EXPECT_EQ(copy.state, 5);
    EXPECT_EQ(&copy.Title->GetObject(), root.Find("Body/Title"));
    ASSERT_EQ(copy.Rows().size(), 2u);
    EXPECT_EQ(&copy.Rows()[1]->GetObject(), root.Find("Body/Row2"));
    EXPECT_EQ(copy.Rows()[1]->GetObject().Position(), Vec3(7, 8));
    EXPECT_FALSE(copy.Rows()[1]->IsEnabled());
    EXPECT_FALSE(copy.Rows()[0]->GetObject().IsActive());
    // A reference into the source's tree is turned to the matching object of the copy. `best.Icon`
    // points outside that tree and is kept as it is.
    EXPECT_EQ(copy.Prizes()[0].Icon, root.Find("Body/Icons/Coin"));
    EXPECT_EQ(copy.best.Icon, &outside);

    source.GetObject().SetActive(false);
    // A copy takes over the inactive state of its source unless `active` is given.
    EXPECT_FALSE(Clone(source.GetObject()).IsActive());
    EXPECT_TRUE(Clone(source.GetObject(), nullptr, {.active = true}).IsActive());

    outside.Add<NeedsNumber>(1);
    EXPECT_THROW(Clone(outside), std::runtime_error);
}

TEST_F(TemplateTest, ClassesAndMethodsAreFoundByName)
{
    EXPECT_EQ(TemplateOf("Reward"), "Prefab/Reward");
    // Window has FIELDS but no TEMPLATE, so there is no path to return.
    EXPECT_THROW(TemplateOf(typeid(Window)), TemplateError);

    auto& reward = Instantiate<Reward>();
    EXPECT_TRUE(CallMethod(reward.GetObject(), "OnOpen", 3));
    EXPECT_EQ(reward.opened, 3);
    // OnClose takes no parameter; the 3 is dropped and the call still counts as answered.
    EXPECT_TRUE(CallMethod(reward.GetObject(), "OnClose", 3));
    EXPECT_EQ(reward.opened, 0);
    EXPECT_FALSE(CallMethod(reward.GetObject(), "OnNothing"));
}
}
