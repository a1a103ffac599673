/*
 * Declares the player's own version of the profile window, which adds editing, settings and a
 * medal filter to the common one. The buttons for sorting all end in filterMedals(), and so does a
 * newly made medal table, so the table and the marks start out in agreement.
 */
#pragma once

#include "Classes/funcmodules/PersonalModule/UI/ProfileDialog.h"

// The player's own profile.
class PersonInfoDialog : public ProfileDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PersonInfoDialog; }
    uint64_t getUid() override;
    void fetch() override;

    void refreshMedalValue();

    // For the guide: where the mood stands in the world, and how large it is.
    engine::Point getDescribtionPos();
    engine::Size getDescribtionSize();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _afterClose() override;
    void updateUI() override;
    void showIntroduction() override;
    void pageOpened(int page) override;
    int medalValue() override;
    int charmLevel() const override;
    // The argument isn't needed, since filterMedals() works on medals_; that member must be set by
    // now, or the call does nothing.
    void medalTableMade(MedalTable&) override { filterMedals(allMedals); }

private:
    // The values 0 to 3 also index the marks in filterMedals(), so a new kind needs its mark at
    // the same place there.
    enum MedalFilter { allMedals, runningMedals, completeMedals, claimedMedals };
    void makeMoodButton();
    void filterMedals(MedalFilter filter);
    void _onUpdateInfo(engine::Object*);

    void _onPressSetting();
    void _onChangeMood();
    void _onPressWriteMsg();
    void _onPressDelMsg();
    void _onPressChangeAvatar();
    void _onOpenRecordDialog();
    void _onPressMenu();
    void _onPressAll() { filterMedals(allMedals); }
    void _onPressNotDone() { filterMedals(runningMedals); }
    // "Not got" means complete but not yet claimed; a medal still running belongs to
    // _onPressNotDone().
    void _onPressNotGet() { filterMedals(completeMedals); }
    void _onPressGet() { filterMedals(claimedMedals); }
    void _PressMetalHelp();
    void _onPressVip();

    engine::Weak<engine::NineSlice> btnDescription_up, btnDescription_down;
    engine::Weak<engine::Node> tfVoiceInfo, btnVoiceRecord, sortMenu, btnHelpMetal;
    engine::Weak<engine::Node> iconSortAll, iconSortDisabled, iconSortEnabled, iconSortGet;
    bool hasProfile_ = false;
};
