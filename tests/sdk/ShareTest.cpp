/*
 * Plays through the offers to share a win, a rank or new furniture, from the event that asks for
 * one to the values that reach the phone. The fixture fills small tables, starts the logic and
 * sets a handler for sharing in the desktop SDK, which keeps the words and the picture. The tests
 * then send events, let background work and time go by, and read the open dialog, the noted events
 * or what the handler has kept. Noted events gather in one log, which starts anew once it has been
 * read.
 */
#include "engine/TestFolder.h"
#include "engine/assets/Files.h"
#include "engine/device/DesktopSdk.h"
#include "engine/scene/Background.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/RoomEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameConfig.h"
#include "sdk/GalleryEvents.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NShareLogic.h"
#include "sdk/ShareEvents.h"
#include "sdk/SocialEvents.h"
#include "ui/GameDialogs.h"
#include "ui/language/NLocalizationManager.h"

namespace {

struct Sharing : GameDialogs {
    Sharing() {
        files::SetPersistentFolder(folder.path);
        // The 3600 seconds are what the test of wins lets pass before the same offer comes again.
        SetRows("game_config", {{{"ID", "1"}, {"SHARE_WIN_CONSTANT_CD", "3600"}}});
        // PARAM is the limit for wins in a row and for gems, and the furniture's ID for the sofa.
        // When several wins qualify, the lower ORDER goes first: 3 wins and 100 gems together give
        // "3 wins".
        SetRows("share", {{{"ID", "m3_win_few_steps"}, {"ORDER", "3"}, {"PARAM", "0"}, {"DESC", "last move"}},
                          {{"ID", "m3_win_constant"}, {"ORDER", "1"}, {"PARAM", "3"}, {"DESC", "WINS"}},
                          {{"ID", "m3_win_cost_gems"}, {"ORDER", "4"}, {"PARAM", "100"}, {"DESC", "GEMS"}},
                          {{"ID", "rank_1"}, {"UNLOCK_LEVEL", "30"}, {"TITLE", "First!"}, {"DESC", "RANK"}},
                          {{"ID", "get_furniture_1"}, {"PARAM", "7"}, {"DESC", "MY"}}});
        SetRows("furniture", {{{"ID", "7"}, {"TITLE", "Blue sofa"}}});
        SetRows("string", {{{"ID", "WINS"}, {"VALUE", "{0} wins"}},
                           {{"ID", "GEMS"}, {"VALUE", "{0} gems"}},
                           {{"ID", "RANK"}, {"VALUE", "in the {0}"}},
                           {{"ID", "MY"}, {"VALUE", "my {0}"}}});
        NLocalizationManager::Instance()->SetCurrentLang("EN");
        DesktopSdk& sdk = DesktopSdk::Get();
        sdk.On("SocialWrapper.shareToAll", [this](const NativeValues& values) {
            // A text may be absent; it becomes "" so that the other two keep their places between
            // the semicolons.
            for (int i = 0; i < 3; ++i) shared += std::get<NativeText>(values[i]).value_or("") + "; ";
            picture = std::get<NativeText>(values[3]).value_or("");
        });
        StartLogic<NShareLogic>();
        Note<ShareShowM3WinConstantButton>([](const auto&) { return "button"; });
    }
    // This body runs before the members are destroyed, so the path is taken back while the folder
    // object still exists.
    ~Sharing() override { files::SetPersistentFolder({}); }
    void Share() {
        Tap("share");
        Background::Wait();  // its picture is packed
        Wait(1);
    }
    // No dialog gives "", so a test compares with "" to say that nothing is offered.
    std::string Words() const {
        const auto dialog = ui->FindDialogByName("Main_Share_Dialog");
        return dialog ? FindBelow(dialog->sceneObject(), "words")->GetComponent<Text>()->GetText() : "";
    }

    TestFolder folder;
    std::string shared, picture;
};

}  // namespace

TEST_F(Sharing, APlaceAmongTheBestGoesOnHoweverItEnds) {
    int ends = 0;
    const auto offer = [&] { Send(ShareRankReward::Create("rank_1", "Plane Cup", [&] { ++ends; })); };
    // UNLOCK_LEVEL is 30, so 29 is the last level at which the offer ends at once.
    user->SetLevel(29);
    offer();
    EXPECT_EQ(ends, 1) << "it is locked: nothing to wait for";
    user->SetLevel(30);
    offer();
    Wait(1);
    // The first offer still waits for its end; this one is turned down and calls back in its
    // stead, which makes 2.
    offer();
    EXPECT_EQ(ends, 2) << "one is open already";
    Background::Wait();
    Wait(1);
    Share();
    EXPECT_EQ(ends, 3);
    // "Plane Cup" fills {0} as it is, but in the address its space becomes an underscore and the
    // language is in lower case.
    EXPECT_EQ(shared, "First!; in the Plane Cup; " + NGameConfig::ShareServer + "/dwellwick/rank_1/en?key=Plane_Cup; ");
    offer();
    Wait(1);
    // Leaving without sharing has to call back too, or whoever made the offer would wait for ever.
    PressBack();
    Wait(1);
    EXPECT_EQ(ends, 4);
}

TEST_F(Sharing, APictureThatCannotBeWrittenIsNotTheOneBefore) {
    // The good round has to come first: it leaves a picture behind that the second could pass on
    // by mistake. /dev/null is no folder, so nothing can be written below it.
    for (const bool isFull : {false, true}) {
        if (isFull) files::SetPersistentFolder("/dev/null");
        Send(ShareNormal{.id = "get_furniture_1"});
        Background::Wait();
        Wait(1);
        Share();
        EXPECT_EQ(picture.empty(), isFull);
    }
}

TEST_F(Sharing, AWinIsOfferedWhenItIsWorthTelling) {
    const auto win = [this](int winsInARow, int gems) {
        auto& record = user->m3UserData();
        record.ClearComboWin();
        while (record.GetWinCount() < winsInARow) record.IncreaseWinCount();
        const auto play = std::make_shared<NEraseRuntimeData>(40, NEraseRuntimeData::Pages());
        play->gemCost = gems;
        Send(ShareTryM3Win::Create(play, 0));
        const std::string told = Seen() + Words();
        // Closed only after its words are read, and before the next win is tried, which would
        // otherwise find this dialog still open.
        ui->ClearDialogsTillLevel(0);
        return told;
    };
    EXPECT_EQ(win(2, 99), "");
    // The limit itself is enough: 99 gems give nothing, 100 do.
    EXPECT_EQ(win(2, 100), "100 gems");
    EXPECT_EQ(win(3, 100), "3 wins");
    EXPECT_EQ(win(3, 0), "") << "he was asked within the hour";
    EXPECT_EQ(win(4, 100), "button 100 gems") << "from now on he can do it himself";
    Clock::Advance(3600);
    EXPECT_EQ(win(3, 0), "3 wins");
}

TEST_F(Sharing, NewFurnitureIsShownOnceTheHomeIsQuiet) {
    ui->PushDialog("Main_Rate_A_Dialog");
    Send(ObtainFurniture{.furnitureId = 7});
    Wait(3);
    EXPECT_EQ(Words(), "");
    ui->ClearDialogsTillLevel(0);
    ui->PushDialog("Main_Dialog");
    bool isChoosing = true;
    // isChoosing is captured by reference, so the same listener gives another answer once it
    // changes below.
    NEventManager::Instance()->Listen<HasDecorationUIShown>([&](const auto& event) { event.callback(isChoosing); });
    Wait(1);
    EXPECT_EQ(Words(), "") << "he is choosing its style";
    // One obstacle goes as the next one comes, so the silence that follows is due to the
    // protection.
    isChoosing = false;
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    Wait(1);
    EXPECT_EQ(Words(), "") << "it is still appearing, and somebody may say something about it";
    Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    Wait(1);
    EXPECT_EQ(Words(), "my Blue sofa");
}

TEST_F(Sharing, ThePhoneTellsHowItsOwnWaysToShareHaveEnded) {
    Send(ShareNormal{.id = "get_furniture_1"});
    Background::Wait();
    Wait(1);
    // Something has to be shared first: the results below carry its id, though the phone doesn't
    // name it.
    Share();
    Note<ShareCompleted>([](const auto& event) { return event.id + (event.success ? ": done" : ": not") + event.msg; });
    Note<CancelShareFbm>([](const auto&) { return "left"; });
    Note<SaveVideoToGalleryDone>([](const auto& event) { return event.successful ? "kept" : "lost"; });
    // A result is a code and, after a comma, a message. Here 0 is a success, 1 is not, and an
    // empty result is a failure without a message.
    for (const char* result : {"0,well", "0", "1,no", ""}) {
        DesktopSdk::Get().On("Utils.nativeShare", [=](auto& values) {
            DesktopSdk::CallLater(values[4], "onShareResult", {NativeText(result)});
        });
        NPlatformUtils::NativeShare("title", "content", "url", "share.jpg");
        Wait(0.1);
    }
    EXPECT_EQ(Seen(), "get_furniture_1: donewell get_furniture_1: done get_furniture_1: notno get_furniture_1: not ");
    NPlatformUtils::ShareToFbMessenger("title", "subtitle", "picture", "url");
    NPlatformUtils::SaveVideoToGallery("Casavela", "no such film");
    // onAgree writes into the log directly, with the space at the end that noted events get as
    // well.
    NPlatformUtils::ShowSystemGdpr("title", "message", "link", "url", "yes", "no",
                                   {.onAgree = [this] { seen += "agreed "; }});
    Wait(0.1);
    EXPECT_EQ(Seen(), "left lost agreed ");
}
