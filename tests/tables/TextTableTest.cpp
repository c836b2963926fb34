// Labels that follow the language.
#include "scene/TextTable.h"

#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "rules/DataGlobal.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"

// Checks labels whose text is an id of string_table, or plain words, while the language changes.
// New makes an object with a Text and a TextTable on it, Shown reads what the Text holds, and
// Speak changes the language and has TextTableManager bring the labels up to date. The table is
// given by the fixture, so each expected text can be found in its constructor or in the test
// itself.
class Labels : public GameTest
{
protected:
    Labels()
    {
        // Text 5 has English only, which makes it a missing text while the language is Korean.
        tables.Set(
            "string_table", "id|KR|EN|CH_T", {"210197|{0} 스테이지|Stage {0}|第 {0} 關", "210007|알림|Notice|通知", "5||Only|"});
        DataGlobal::Language = SystemLanguage::Korean;
    }

    static TextTable* New(const std::string& text)
    {
        auto* object = new SceneObject("Label");
        object->MakeRect();
        // The text has to be there before TextTable is added, as that is where the label finds its
        // id.
        object->Add<Text>()->text = text;
        return object->Add<TextTable>();
    }
    static std::string Shown(const Ref<TextTable>& label) { return label->Owner()->Get<Text>()->text; }
    static void Speak(SystemLanguage language)
    {
        DataGlobal::Language = language;
        TextTableManager::Instance().ResetTable();
    }

    GivenTables tables;
};

TEST_F(Labels, ShowTheTextOfTheirIdInThePlayersLanguage)
{
    const Ref<TextTable> notice = New("210007"), word = New("Zorna"), empty = New("5");
    EXPECT_EQ(Shown(notice), "알림");
    EXPECT_EQ(Shown(word), "Zorna");
    EXPECT_EQ(Shown(empty), "5") << "a text that is missing in this language";
    // A label that is not active is passed over by Speak and catches up when it is switched on
    // again.
    notice->Owner()->SetActive(false);
    Speak(SystemLanguage::English);
    EXPECT_EQ(Shown(notice), "알림") << "it is not on the screen";
    notice->Owner()->SetActive(true);
    EXPECT_EQ(Shown(notice), "Notice");
    Speak(SystemLanguage::ChineseTraditional);
    EXPECT_EQ(Shown(notice), "通知");
}

TEST_F(Labels, KeepTheirValuesButNotWhatWasAdded)
{
    const Ref<TextTable> label = New("");
    TextTable::SetText(label, 210197, {12});
    EXPECT_EQ(Shown(label), "12 스테이지");
    // What is added changes only the text on show. The next change of language builds the text
    // anew from the id and the value 12, so the "!" is gone.
    TextTable::AddText(label, "!");
    EXPECT_EQ(Shown(label), "12 스테이지!");
    Speak(SystemLanguage::English);
    EXPECT_EQ(Shown(label), "Stage 12");
    label->SetText("now");
    EXPECT_EQ(Shown(label), "now");
    // The id is given as text here and no value comes with it. The 12 from the first SetText fills
    // {0} again, though "now" was shown in between.
    TextTable::AddSetText(label, "210197", "?");
    EXPECT_EQ(Shown(label), "Stage 12?") << "values stay";
}

TEST_F(Labels, AndTheirCopiesFollowTheLanguage)
{
    const Ref<TextTable> notice = New("210007"), stage = New("");
    TextTable::SetText(stage, 210197, {12});
    // The copies are made before the language changes. They have to take over id and values and be
    // reached by the change themselves, not just through the label they came from.
    const Ref<TextTable> noticeToo = notice->Owner()->Copy(nullptr)->Get<TextTable>();
    const Ref<TextTable> stageToo = stage->Owner()->Copy(nullptr)->Get<TextTable>();
    Speak(SystemLanguage::English);
    EXPECT_EQ(Shown(noticeToo), "Notice");
    EXPECT_EQ(Shown(stageToo), "Stage 12");
}

TEST_F(Labels, ShowABrokenTextWithoutValues)
{
    // The first text asks for two values and gets only the 7, the second has a brace that does not
    // close. Both are shown as they stand, without even {0} being filled.
    tables.Set("string_table", "id|KR", {"1|{0} / {1}", "2|{x"});
    const Ref<TextTable> label = New("");
    TextTable::SetText(label, 1, {7});
    EXPECT_EQ(Shown(label), "{0} / {1}");
    TextTable::SetText(label, 2);
    EXPECT_EQ(Shown(label), "{x");
}

TEST_F(Labels, ThatAreGoneAreLeftAlone)
{
    std::string warning;
    const int listener = AddLogListener([&](LogKind, const std::string& line) { warning = line; });
    const Ref<TextTable> label = New("210007");
    label->Owner()->Destroy();
    TextTable::SetText(label, 210007);
    EXPECT_THAT(warning, testing::HasSubstr("210007"));
    Speak(SystemLanguage::English);
    // The listener writes into a variable of this test, so it must not outlive it.
    RemoveLogListener(listener);
}

TEST_F(Labels, WithTwoIdsFollowTheLanguageWithBoth)
{
    const Ref<TextTable> label = New("");
    label->mParamSubs = {7};
    // Neither part is an id, so both are joined as they are. With two ids each part is looked up,
    // and the 7 fills {0} of the second.
    EXPECT_EQ(TextTableManager::Instance().AddTable(*label, "no ", "ids"), "no ids");
    EXPECT_EQ(TextTableManager::Instance().AddTable(*label, "210007", "210197"), "알림7 스테이지");
    Speak(SystemLanguage::English);
    EXPECT_EQ(Shown(label), "NoticeStage 7");
}
