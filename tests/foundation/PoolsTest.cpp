/*
 * Follows copies of a template through four kinds of pool: made ahead, handed out, given back, and
 * removed or forgotten. The fixture supplies a switched-off original and a parent for the copies.
 * The pools differ in how they grow and in what a PushPool without arguments does, so the expected
 * numbers of one don't carry over to another.
 */
#include "scene/ObjectPool.h"
#include "scene/ObjectPoolManager.h"
#include "tests/support/OpenEngine.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace
{
struct Effect : Component
{
};

class Pools : public OpenEngine
{
protected:
    Pools()
    {
        original->Add<Effect>();
        original->SetActive(false);
    }
    template<class Pool> static std::string Last(const Pool& pool) { return ObjectOf(pool.back())->Name(); }

    SceneObject* parent = new SceneObject("parent");
    SceneObject* original = new SceneObject("spark");
};
}

TEST_F(Pools, GrowWhenAllCopiesAreInUse)
{
    TemplatePool pool;
    pool.MakePool(3, parent, "", false);
    EXPECT_EQ(pool.PopPool(), nullptr); // without a template
    pool.MakeTemplate(original);
    pool.MakePool(3, parent, "", false);
    // The count is a total for this pool, so asking for three when three exist adds nothing and
    // the new name goes unused.
    pool.MakePool(3, parent, "other", false);
    EXPECT_THAT(pool, SizeIs(3));
    EXPECT_EQ(Last(pool), "spark_2");
    for (int i = 0; i < 3; i++) EXPECT_EQ(pool.PopPool(), pool[size_t(i)].Get());
    // All three are in use, so a fourth copy is made, switched on and numbered 3 as the numbering
    // starts at 0.
    SceneObject* more = pool.PopPool();
    EXPECT_EQ(more->Name(), "spark_3");
    EXPECT_TRUE(more->IsActive());
    EXPECT_EQ(more->SiblingIndex(), 3);
    EXPECT_TRUE(pool.PushPool(pool[1]));
    EXPECT_EQ(pool.PopPool(), pool[1].Get()); // and it stands last now
    EXPECT_EQ(pool[1]->SiblingIndex(), 3);
    pool.PushPool();
    EXPECT_EQ(pool.PopCnt(), 0);
    // Tops up from the four copies that exist to five, where adding the whole count would give
    // nine.
    pool.MakePool(5, parent, "", false);
    EXPECT_THAT(pool, SizeIs(5));
}

TEST_F(Pools, OfEffectsGrowByTheWholeCount)
{
    ObjectPool<Effect> pool;
    pool.MakeTemplate(original);
    pool.MakePool(3, parent, "hit", true);
    // Here the count is added on top: 3 + 5 = 8 copies, the last numbered 7.
    pool.MakePool(5, parent, "hit", true);
    EXPECT_THAT(pool, SizeIs(8));
    EXPECT_EQ(Last(pool), "hit_7");
    ObjectPool<Effect> other;
    EXPECT_FALSE(other.PushPool(pool[0]));
}

TEST_F(Pools, ACopyDestroyedOutsideIsSkippedAndCanBeTakenOut)
{
    ObjectPool<Effect> pool;
    pool.MakeTemplate(original);
    pool.MakePool(2, parent, "", false);
    // A copy of the handle, so it can still name the entry after its object has been destroyed.
    const Ref<Effect> dead = pool[0];
    dead->Owner()->Destroy();
    EXPECT_EQ(pool.PopPool(), pool[1].Get());
    EXPECT_FALSE(pool.PushPool(dead));
    pool.PushPool();
    pool.RemovePool(dead);
    EXPECT_THAT(pool, SizeIs(1));
    const Ref<Effect> kept = pool.CreatePool(parent, "", false);
    // After the dead entry was removed, index 0 is the surviving first copy, so the newly created
    // one must remain until everything is removed.
    pool.RemovePool(pool[0]);
    EXPECT_TRUE(kept);
    pool.RemovePool();
    EXPECT_THAT(parent->Children(), SizeIs(0));
}

TEST_F(Pools, ByKeyForgetWhatWasGivenBackLongAgo)
{
    ObjectPoolManager<std::string, Effect> pool;
    Ref<Effect> item;
    EXPECT_FALSE(pool.PopPool("spark", item));
    EXPECT_FALSE(pool.Contains("spark"));
    Ref<Effect> items[3];
    for (Ref<Effect>& made : items)
    {
        made = GUtil::AddChildTemplate<Effect>(parent, original, "spark", false);
        GUtil::SetActive(made, true);
        pool.Add("spark", made);
    }
    // The clock is held so that the ages are exact: items[1] goes back at second 0 and items[2] at
    // second 1. At second 121 they are 121 and 120 old, and only what is older than 120 is
    // forgotten. The total of 2 is items[2] plus items[0], which is still in use.
    Clock::Hold(DateTime::From(2024, 1, 1));
    pool.PushPool(items[1]);
    Clock::Move(1);
    pool.PushPool(items[2]);
    EXPECT_EQ(items[2]->Owner()->SiblingIndex(), 0);
    Clock::Move(120);
    pool.RemoveTime(120);
    EXPECT_EQ(pool.Total("spark"), 2);
    EXPECT_TRUE(items[1]); // forgotten, not destroyed
    EXPECT_FALSE(pool.PushPool(items[1]));
    EXPECT_TRUE(pool.PopPool("spark", item));
    EXPECT_EQ(item, items[2]);
    EXPECT_FALSE(pool.PopPool("spark", item));
    pool.RemovePool(items[0]);
    pool.RemovePool(items[2]);
    EXPECT_FALSE(pool.Contains("spark"));
    Clock::Hold({});
}

TEST_F(Pools, OfTheSceneHandOutCopiesOfAnyTemplate)
{
    auto& pool = ObjectPoolInstance<Effect>::Instance();
    EXPECT_EQ(pool.PopPool(nullptr, {}), nullptr);
    EXPECT_EQ(pool.PopPool(parent, {}), nullptr); // it has no such component
    Ref<Effect> first = pool.PopPool(original, {3, 4});
    EXPECT_EQ(first->Owner()->WorldPosition(), Vector3(3, 4));
    EXPECT_EQ(first->Owner()->Parent(), pool.Owner());
    pool.PushPool(first);
    EXPECT_EQ(pool.PopPool(original, {}), first.Get());
    // Without an argument this pool destroys its copies instead of taking them back, so the handle
    // turns empty and the next request has to make a new one.
    pool.PushPool();
    EXPECT_FALSE(first);
    EXPECT_NE(pool.PopPool(original, {}), nullptr);
}
