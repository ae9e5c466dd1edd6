/*
 * Checks how texts, font sizes and pictures follow the current language, using small tables,
 * templates and pictures written to a test folder. The fixture writes an English and a German
 * table, loads them and starts the manager. The tests then build labels or templates, change the
 * language through that shared manager and read what the components show. Where a language has no
 * text or picture of its own, the expected values tell what stands in for it.
 */
#include <gtest/gtest.h>

#include "core/text/TimeTextUtils.h"
#include "engine/TestFolder.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/draw/Sprite.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tables/NTableManager.h"
#include "ui/PackagedBundle.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/language/NLocalizeLabel.h"

namespace {

struct Languages : testing::Test {
    const AssetFolder folder;
    Ref<NLocalizationManager> manager;

    Languages() {
        // The doubled backslash puts a backslash and an n into the file, as a real line break
        // would end the row. Translate is expected to give a real line break for it.
        folder.Write("Tables/0/string_en_0.txt", "HELLO\tHello\\nyou\nDAYS\t{0} days\nTWO\t{0} of {1}\nEMPTY\t\n");
        folder.Write("Tables/0/string_de_0.txt", "HELLO\tHallo\nDAYS\t{0} Tage\nSettings\tEinstellungen\n");
        // The files have to be written before the tables are loaded, and the tables loaded before
        // Init.
        NTableManager::LoadTableConfig("Tables");
        NTableManager::ReloadLocalizationTable("Tables", 0, "string");
        manager = NLocalizationManager::Instance();
        manager->Init();
    }
    static Text& Label() { return SceneObject::Create("label").AddComponent<Text>(); }
};

}  // namespace

TEST_F(Languages, TextsComeFromTheTableOfTheLanguage) {
    // The array is filled while the language is still English. A pattern with too few arguments
    // stays whole, so TWO with 5 doesn't become "5 of {1}". An empty text and an unknown key both
    // give back the key.
    const struct {
        std::string text, expected;
    } cases[] = {{manager->Translate("HELLO"), "Hello\nyou"},  {manager->Translate("DAYS", 5), "5 days"},
                 {manager->Translate("TWO", 5), "{0} of {1}"}, {manager->Translate("EMPTY"), "EMPTY"},
                 {manager->Translate("Settings"), "Settings"}, {manager->FormatDecimal(1234.5), "1234.50"}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);

    std::string heard;
    manager->LanguangeChangeEvent.Add([&](const std::string& code) { heard += code + " "; });
    manager->SetCurrentLang("DE");
    EXPECT_EQ(manager->Translate("HELLO"), "Hallo");
    EXPECT_EQ(manager->FormatDecimal(1234.5), "1234,50");
    EXPECT_EQ(manager->GetCurrentLanBundleName(), "localize_de");
    // Case matters here: "de" isn't taken for DE, and the manager goes to English and reports EN.
    manager->SetCurrentLang("de");
    EXPECT_EQ(manager->Translate("HELLO"), "Hello\nyou");
    EXPECT_EQ(heard, "DE EN ");
}

TEST_F(Languages, LabelsFollowTheLanguage) {
    Text &days = Label(), &hidden = Label(), &age = Label(), &name = Label();
    for (const Text* label : {&hidden, &name}) label->sceneObject().SetActive(false);
    // The label is inactive when it gets its key, and the plain text comes later. Switching it on
    // must not put HELLO over the name.
    NLocalizeLabel::SetText(&name, "HELLO");
    name.SetText("Ann");
    name.sceneObject().SetActive(true);
    EXPECT_EQ(name.GetText(), "Ann");
    NLocalizeLabel::SetText(&days, "DAYS", 7);
    NLocalizeLabel::SetText(&hidden, "Settings", Color{1, 0, 0});
    GameUtils::GetFormattedTimeForBrandChat(age, 7200);
    EXPECT_EQ(days.GetText(), "7 days");
    EXPECT_EQ(hidden.GetText(), "Settings");
    EXPECT_EQ(hidden.color, Color(1, 0, 0));
    manager->SetCurrentLang("DE");
    EXPECT_EQ(days.GetText(), "7 Tage");
    hidden.sceneObject().SetActive(true);
    EXPECT_EQ(hidden.GetText(), "Einstellungen");
    EXPECT_TRUE(age.GetComponent<NLocalizeLabel>());
    // A plain SetText ends the tie to the key, or the change to English would replace Ann.
    hidden.SetText("Ann");
    manager->SetCurrentLang("EN");
    EXPECT_EQ(hidden.GetText(), "Ann");
    manager->SetCurrentLang("DE");

    // The key is the same as before, but the 7 of the first call must be forgotten, or this would
    // read "7 Tage".
    NLocalizeLabel::SetText(&days, "DAYS");
    EXPECT_EQ(days.GetText(), "{0} Tage");
}

TEST_F(Languages, TheWordsOfTemplatesFollowTheLanguage) {
    folder.Write("words.xml", R"(<Object><Text text="Settings"/> <Text text="Settings"/></Object>)");
    const auto object = Template::Instantiate("words");
    const auto labels = Template::Copy(*object, nullptr).GetComponentsInChildren<Text>();
    // The word is the same as the key, so comparing texts can't tell this label from the first
    // one. The call itself has to end the translation.
    labels[1]->SetText("Settings");  // somebody's name
    manager->SetCurrentLang("DE");
    EXPECT_EQ(labels[0]->GetText(), "Einstellungen");
    EXPECT_EQ(labels[1]->GetText(), "Settings");
    EXPECT_EQ(Template::Instantiate("words")->GetComponentInChildren<Text>()->GetText(), "Einstellungen");
}

TEST_F(Languages, FontSizesBelongToAFont) {
    folder.Write("sized.xml", R"(<Text fontSize="30" smallestSize="20" largestSize="30">
        <with.NLocalizeLabel orgText=" HELLO "/>
        <with.NLocalizeLabelFontTag>
            <fontMinSizeList><item localization="th" size="24"/><item localization="DE" size="12"/></fontMinSizeList>
            <fontMaxSizeList><item localization="TH" size="36"/></fontMaxSizeList>
        </with.NLocalizeLabelFontTag></Text>)");
    const auto label = Template::Instantiate("sized")->GetComponentInChildren<Text>();
    EXPECT_EQ(label->GetText(), "Hello\nyou");
    manager->SetCurrentLang("DE");
    // The DE entry of 12 has no effect, and the 20 of the template stays. For TH both limits
    // change, and the size grows from 30 to the new upper limit of 36.
    EXPECT_EQ(label->SmallestSize(), 20);
    manager->SetCurrentLang("TH");
    EXPECT_EQ(label->SmallestSize(), 24);
    EXPECT_EQ(label->LargestSize(), 36);
    EXPECT_EQ(label->GetFontSize(), 36);
}

TEST_F(Languages, PicturesFallBackToEnglish) {
    for (const char* picture : {"common/de_banner", "en/en_banner", "fr/fr_banner"})
        folder.Write(Format("Localize/{0}.png", picture), Pixels(8, 4).ToPng());
    folder.Write("banner.xml", R"(<Image><with.NLocalizationImage imageName="en_banner"/></Image>)");
    folder.Write("root.xml", R"(<Object><with.NLocalizationImageRoot/>
        <Object name="EN_logo"/><Object name="CHS_logo"/><Object name="CH_logo"/></Object>)");
    folder.Write("set.xml", R"(<NActiveSetOfLanguage>
        <languageArr><item value="en,fr"/><item value="jp"/></languageArr>
        <Object field="SettingSceneobjects"/><Object field="SettingSceneobjects"/></NActiveSetOfLanguage>)");
    const auto banner = Template::Instantiate("banner")->GetComponentInChildren<Image>();
    const auto root = Template::Instantiate("root"), set = Template::Instantiate("set");
    Loop::Frames(1);
    // Gives the index of the one active child, -1 if there is none and 99 if there are several,
    // which matches no expected value.
    const auto shown = [](SceneObject& parent) {
        int number = -1;
        for (int i = 0; i < parent.ChildCount(); ++i)
            if (parent.Child(i).IsActiveSelf()) number = number < 0 ? i : 99;
        return number;
    };
    // DE finds its banner in common, while CH, CHS and JP have none and get the English one. JP
    // shares the logo of CHS, but CH must not be mixed up with CHS. EN and FR are in the first
    // entry of the list, and the other languages here get the second part, named there or not.
    const struct {
        const char *language, *banner;
        int logo, part;
    } cases[] = {{"EN", "Localize/en/en_banner", 0, 0},  {"DE", "Localize/common/de_banner", 0, 1},
                 {"FR", "Localize/fr/fr_banner", 0, 0},  {"CH", "Localize/en/en_banner", 2, 1},
                 {"CHS", "Localize/en/en_banner", 1, 1}, {"JP", "Localize/en/en_banner", 1, 1}};
    for (const auto& [language, name, logo, part] : cases) {
        manager->SetCurrentLang(language);
        // The set is switched off and on to choose again; banner and root are read without that.
        set->SetActive(false), set->SetActive(true);
        EXPECT_EQ(banner->ShownSprite()->name, name) << language;
        EXPECT_EQ(shown(*root), logo) << language;
        EXPECT_EQ(shown(*set), part) << language;
    }
}

TEST_F(Languages, FiguresCarryTheWordsOfTheLanguage) {
    for (const char* picture : {"sign/board", "Localize/en/en_words", "Localize/fr/fr_words"})
        folder.Write(Format("{0}.png", picture), Pixels(8, 4).ToPng());
    folder.Write("Skeletons/sign.json", R"({"pictures": "sign/", "bones": {"board": {}}, "slots": {"board": {}}})");
    folder.Write(
        "sign.xml",
        R"(<SkeletonImage skeleton="sign"><with.NLocalizationGraphicsSpine texName="words"/></SkeletonImage>)");
    const auto sign = Template::Instantiate("sign");
    for (const auto& [language, words] :
         {std::pair{"FR", "fr/fr_words"}, {"DE", "en/en_words"}, {"EN", "en/en_words"}}) {
        manager->SetCurrentLang(language);
        sign->SetActive(false), sign->SetActive(true);
        const auto& skeleton = sign->GetComponentInChildren<SkeletonImage>()->GetSkeleton();
        EXPECT_EQ(skeleton->materials[0]->GetTexture("_MainTex")->name, Format("Localize/{0}", words)) << language;
    }
}

TEST_F(Languages, PicturesMayComeWithABundle) {
    const PackagedBundle bundle("localize_fr", "Localize/fr/fr_banner.png", Pixels(8, 4).ToPng());
    folder.Write("Localize/en/en_banner.png", Pixels(8, 4).ToPng());
    folder.Write("banner.xml", R"(<Image><with.NLocalizationImage imageName="en_banner"/></Image>)");
    const auto banner = Template::Instantiate("banner")->GetComponentInChildren<Image>();
    Loop::Frames(1);
    manager->SetCurrentLang("FR");
    // The English picture stays while the bundle is being opened. The loop below runs until the
    // French one has come.
    EXPECT_EQ(banner->ShownSprite()->name, "Localize/en/en_banner") << "it is still closed";
    while (banner->ShownSprite()->name != "Localize/fr/fr_banner") Loop::Frames(1);
}
