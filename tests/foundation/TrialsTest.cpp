// The small things that a developer tries the game with.
#include "foundation/DictionaryExtensions.h"
#include "foundation/Number.h"
#include "scene/GUtil.Trials.h"
#include "scene/UIUtil.Measures.h"
#include "scene/Vectors.h"
#include "tests/support/OpenEngine.h"

using Trials = OpenEngine;

TEST_F(Trials, ReleasedKeysStandForNumbers)
{
    for (const char* key : {"Left Shift", "3", "7", "W"}) Keyboard::Press(key);
    Engine::Step();
    EXPECT_EQ(GUtil::GetTestInput(), -1);
    for (const char* key : {"3", "7", "W"}) Keyboard::Release(key);
    struct Reader : Component
    {
        std::pair<int, int> read;
        // Both are read inside the frame, during the step that follows the releases.
        void OnFrame() override { read = {GUtil::GetTestInput(), GUtil::GetTestInput2()}; }
    };
    const Reader* reader = (new SceneObject)->Add<Reader>();
    Engine::Step();
    // The held shift adds ten and 7 wins over 3, which makes 17. W stands for 2, and the shift
    // adds nothing to it.
    EXPECT_EQ(reader->read, std::pair(17, 2));
    Keyboard::Release("Left Shift");
}

TEST_F(Trials, AShapeIsPlacedInTheWorldWhateverItsParent)
{
    auto* parent = new SceneObject("parent");
    parent->SetPosition({5, 0});
    parent->SetRotation(90);
    // The position is meant in the world. Taken as local to the shifted and turned parent, (1, 2)
    // would end up somewhere else.
    const SceneObject* disc = GUtil::NewPrimitiveObject(PrimitiveType::Sphere, parent, "disc", Vector3{1, 2}, 0.0f);
    EXPECT_NEAR((disc->WorldPosition() - Vector3{1, 2}).Length(), 0, 0.001);
    EXPECT_NEAR(disc->World().a, 1, 0.001);
}

TEST_F(Trials, AWordIsAsWideAsALabelThatShowsIt)
{
    Text* label = (new SceneObject)->Add<Text>();
    label->SetText("Moor 습지");
    EXPECT_NEAR(UIUtil::GetSizeOfWord(*label, label->text), label->PreferredWidth(), 1);
}

TEST(Groups, OfABigNumberAreSetOneByOne)
{
    Number number("5C7A");
    // Group 1 is empty, so the search goes on upwards and finds C, which is group 2.
    EXPECT_EQ(number.FindDigit(1), 2);
    // A group holds less than 1000, so 2003 spills over as 2B and 3A, while 5C stays as it is.
    number.Set("A", 2003);
    EXPECT_EQ(number.ToString(), "5C2B3A");
    number.Set("C", 0);
    EXPECT_EQ(number, Number(2003));
    EXPECT_EQ(number.FindDigit(2), -1);
}

TEST(Quaternions, NeedFourNumbersBetweenCommas)
{
    EXPECT_EQ(GUtil::StringToQuaternion("1, 2,3 ,4"), (Quaternion{1, 2, 3, 4}));
    // Unlike StringToVector2, this one does not take '|' as a separator.
    for (const char* other : {"", "1,2,3", "1|2|3|4"}) EXPECT_EQ(GUtil::StringToQuaternion(other), Quaternion{}) << other;
}

TEST(MapsOfPairs, AreSearchedByEitherHalfOfTheirKeys)
{
    using Pair = KeyPair<int, int>;
    struct Hash
    {
        // Pairs with the same key share a hash and are told apart by comparison. That is allowed,
        // because equal pairs have equal keys.
        size_t operator()(const Pair& pair) const { return size_t(pair.key); }
    };
    OrderedMap<Pair, char, Hash> map;
    map[{1, 2}] = 'a';
    map[{2, 2}] = 'b';
    map[{1, 3}] = 'c';
    EXPECT_EQ(DictionaryExtensions::FindLastKey(map, 1).second, 'c');
    EXPECT_EQ(DictionaryExtensions::FindLastValue(map, 2).second, 'b');
    // Nothing has the key 3, so an empty entry comes back, whose char is 0.
    EXPECT_EQ(DictionaryExtensions::FindFirstKey(map, 3).second, 0);
}
