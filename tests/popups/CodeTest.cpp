/*
 * Types a code of up to four digits into the stage's password dialog and reads the four fields
 * back, with an underscore for each empty one.
 */
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"
#include "protocol/town/Dancing.records.h"
#include "tests/popups/PopupFixture.h"
#include "tests/support/Wire.h"

struct Code : PopupFixture {
    Code() {
        StageItemMgr::getInstance()->ShowStagePasswordDialog(true, 0, 0);
        run(0.5f);
    }
    static std::string shown() {
        std::string digits;
        for (const char* name : {"tfNum1", "tfNum2", "tfNum3", "tfNum4"}) {
            const std::string digit = text(name);
            digits += digit.empty() ? "_" : digit;
        }
        return digits;
    }
};

TEST_F(Code, IsTypedFromTheRight) {
    // Each digit pushes the others to the left: 1, 0, 9, 5 give 1095. The fifth key changes
    // nothing because all fields are full, and delete drops the 5 again.
    const std::pair<const char*, const char*> keys[] = {{"press1", "___1"}, {"press0", "__10"},
                                                        {"press9", "_109"}, {"press5", "1095"},
                                                        {"press7", "1095"}, {"pressDel", "_109"}};
    for (const auto& [key, digits] : keys) {
        press(key);
        EXPECT_EQ(shown(), digits);
    }
    press("pressOk");
    // Three digits are enough: "_109" is sent as the number 109.
    EXPECT_EQ(sent<PelkoProtocol::Dancing_Request>().stDancingRequest.stDancingRequestSetPassword.wPassword, 109);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("tfNum1"));
}

TEST_F(Code, BeginsWithADigitAbove0) {
    press("press0");
    run(0.5f);
    EXPECT_EQ(text("info"), gameText(191));
    press("pressOk");
    run(0.5f);
    // The fields are still empty, so the 0 wasn't taken.
    EXPECT_EQ(shown(), "____");
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(text("info"), gameText(175)) << "nothing was typed";
}
