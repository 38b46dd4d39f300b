/*
 * Creates objects from two small prefab files, once directly and once through the asynchronous
 * call, and checks where they are placed, who their parent is and when the callback runs.
 */
#include "assets/objects/ObjectCreator.h"

#include "assets/objects/PrefabHolder.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/statics/OwnPackage.h"

using namespace game;
using namespace platform;

namespace
{
class ObjectCreatorTest : public FreshStart
{
protected:
    ObjectCreatorTest()
    {
        package.Put("Test/Toy.xml", "<Object/>");
        package.Put("Test/Shelf.xml", R"(<PrefabHolder prefabs="Test/Toy, Test/Shelf"/>)");
        // Away from the origin, so that world and local positions differ: a local (5, 6, 0) would
        // end up at (105, 106, 0).
        parent.SetWorldPosition({100, 100, 0});
    }

    const OwnPackage package{home + "/package"};
    Object& parent = Object::Create("Parent");
};

TEST_F(ObjectCreatorTest, PlacesWhatItMakesInTheWorldAndAHolderListsTemplates)
{
    const auto& shelf = ObjectCreator::CreateObj<PrefabHolder>("Test/Shelf", &parent, {5, 6, 0}, false);
    EXPECT_EQ(shelf.GetObject().WorldPosition(), Vec3(5, 6, 0));
    EXPECT_EQ(shelf.GetObject().Parent(), &parent);
    EXPECT_FALSE(shelf.GetObject().IsActive());
    // The shelf lists itself as well. That works because the entries are templates, which become
    // objects only through Instantiate; building them on loading would never end.
    ASSERT_EQ(shelf.prefabs.size(), 2u);
    EXPECT_EQ(shelf.prefabs[0].Instantiate().Name(), "Toy");
}

TEST_F(ObjectCreatorTest, CallsBackLaterAndOnlyWithTheComponent)
{
    int calls = 0;
    for (const char* path : {"Test/Toy", "Test/Shelf"})
        ObjectCreator::Instance().CreateObjectAsync<PrefabHolder>(path, &parent, {}, [&](auto&) { ++calls; });
    EXPECT_EQ(calls, 0);
    Frames(2);
    // The toy has no PrefabHolder, so its callback is dropped, yet the object itself is made and
    // counts among the two children.
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(parent.Children().size(), 2u);
}
}
