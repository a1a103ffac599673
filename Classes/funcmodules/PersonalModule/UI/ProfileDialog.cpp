#include "Classes/funcmodules/PersonalModule/UI/ProfileDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"
#include "Classes/funcmodules/MapItemModule/StageDancerItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"
#include "Classes/funcmodules/MedalModule/Medals.h"
#include "Classes/funcmodules/MedalModule/UI/MedalTable.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoardModule/UI/MessageBoardTableView.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/PhotoTableView.h"
#include "Classes/funcmodules/PersonalModule/UI/VisitorTableView.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/Social.records.h"
#include "protocol/Letters.h"

using namespace PelkoProtocol;
using engine::formatText;

const LayoutBinding ProfileDialog::parts{
    "",
    "",
    {member<&ProfileDialog::menu>("menu"),
     member<&ProfileDialog::photo>("photo"),
     member<&ProfileDialog::message>("message"),
     member<&ProfileDialog::metalGroup>("metalGroup"),
     member<&ProfileDialog::metalMenuGroup>("metalMenuGroup"),
     member<&ProfileDialog::msgBtns>("msgBtns"),
     member<&ProfileDialog::avatarHolder>("avatarHolder"),
     member<&ProfileDialog::avatarNPCHolder>("avatarNPCHolder"),
     member<&ProfileDialog::photoListRect>("photoListRect"),
     member<&ProfileDialog::visitorListRect>("visitorListRect"),
     member<&ProfileDialog::commentsListRect>("commentsListRect"),
     member<&ProfileDialog::metalHolder>("metalHolder"),
     member<&ProfileDialog::charmTitleHolder>("charmTitleHolder"),
     member<&ProfileDialog::communityTitleHolder>("communityTitleHolder"),
     member<&ProfileDialog::iconBoy>("iconBoy"),
     member<&ProfileDialog::iconGirl>("iconGirl"),
     member<&ProfileDialog::noMessageInfo>("noMessageInfo"),
     member<&ProfileDialog::noVisitorInfo>("noVisitorInfo"),
     member<&ProfileDialog::sorelVipIcon>("sorelVipIcon"),
     member<&ProfileDialog::LumoMemIconGroup>("LumoMemIconGroup"),
     member<&ProfileDialog::iconLumoMem>("iconLumoMem"),
     member<&ProfileDialog::iconLumoSuper>("iconLumoSuper"),
     member<&ProfileDialog::voiceGroup>("voiceGroup"),
     member<&ProfileDialog::btnVoicePlay>("btnVoicePlay"),
     member<&ProfileDialog::btnVoiceStop>("btnVoiceStop"),
     member<&ProfileDialog::tfVoicePlayTime>("tfVoicePlayTime"),
     member<&ProfileDialog::level>("level"),
     member<&ProfileDialog::tfToday>("tfToday"),
     member<&ProfileDialog::tfAll>("tfAll"),
     member<&ProfileDialog::tfBoth>("tfBoth"),
     member<&ProfileDialog::tfFans>("tfFans"),
     member<&ProfileDialog::tfCharm>("tfCharm"),
     member<&ProfileDialog::barCharm>("barCharm"),
     member<&ProfileDialog::tfName>("tfName"),
     member<&ProfileDialog::tfLocation>("tfLocation"),
     member<&ProfileDialog::tfDescription>("tfDescription"),
     member<&ProfileDialog::btnSetting>("btnSetting"),
     member<&ProfileDialog::btnDelMessage>("btnDelMessage"),
     member<&ProfileDialog::btnLumoOpen>("btnLumoOpen"),
     member<&ProfileDialog::btnVip>("btnVip"),
     member<&ProfileDialog::iconMetalNew>("iconMetalNew"),
     member<&ProfileDialog::tfMetalValue>("tfMetalValue"),
     member<&ProfileDialog::tfMetalNum>("tfMetalNum"),
     unusedNode("lumoVipIcon")},
    {menuItem<&ProfileDialog::_onMenuItemClick>("pressPlayerMenu"),
     button<&ProfileDialog::_onPressHelp>("pressHelp"), button<&ProfileDialog::_onPressCharmTip>("pressCharmTip"),
     button<&ProfileDialog::_onPressLumoOpenSuper>("pressLumoOpen"),
     button<&ProfileDialog::_onPressPlayVoice>("pressPlay"),
     button<&ProfileDialog::_onPressStopVoice>("pressStop")},
    &AbstractDialog::layout};

ProfileDialog::ProfileDialog() = default;
ProfileDialog::~ProfileDialog() = default;

// --- Opening and closing.

void ProfileDialog::_initUI() {
    AbstractDialog::_initUI();
    tabs_.build({{Tabs::withTag(menu, PersonalMgr::infoTab), {photo}},
                 {Tabs::withTag(menu, PersonalMgr::messageBoardTab), {message, msgBtns}},
                 {Tabs::withTag(metalMenuGroup, PersonalMgr::medalTab), {metalGroup}}});
    constexpr int beforeItsBar = 5;
    charm_ = engine::ProgressBar::replace(barCharm);
    tfCharm->setZ(beforeItsBar);
    tfCharm->setText("0/0");
    tfDescription->setText("");
    visitors_ = ListLayer::createIn<VisitorTableView>(visitorListRect);
    photos_ = ListLayer::createIn<PhotoTableView>(photoListRect);
    board_ = ListLayer::createIn<MessageBoardTableView>(commentsListRect);
    metalMenuGroup->setVisible(gameParameter(parameters::medals));
    // These show facts of the profile: they stay hidden until the server has sent it.
    for (engine::Node* later : std::initializer_list<engine::Node*>{
             iconBoy, iconGirl, noMessageInfo, noVisitorInfo, sorelVipIcon, LumoMemIconGroup, btnSetting,
             btnDelMessage, btnLumoOpen, btnVip, iconMetalNew, voiceGroup}) {
        later->setVisible(false);
    }
}

void ProfileDialog::showDialog(bool isShown, int tab) {
    if (!isShown) return show(false);
    show(true);
    openPage(tab == PersonalMgr::lastTab ? std::max(page(), 0) : tab);
}

void ProfileDialog::_beforeShow() {
    // Messages that came after the window was last closed may belong to another player's board.
    board()->ClearMsg();
    makeFigure();
}

void ProfileDialog::_afterClose() {
    introduction_.stop();
    VoiceMgr::getInstance()->stopRecording();
    refreshTableViewOffsetY();
    removeFigure();
    board()->ClearMsg();
    MedalMgr::GetInstance()->clearData();
    AbstractDialog::_afterClose();
}

void ProfileDialog::makeFigure() {
    constexpr float scale = 2.3f, below = -10;
    removeFigure();
    figure_ = StageDancerItem::create(nullptr);
    figure_->setData(1, {}, ROLE_PLAIN, getUid());
    figure_->setActionState(ROLE_STANDS);
    engine::Node* const image = figure_->getItemImage();
    image->setPosition({avatarNPCHolder->contentSize().width / 2, below});
    image->setScale(scale);
    avatarNPCHolder->addChild(image);
}

void ProfileDialog::removeFigure() {
    if (!figure_) return;
    figure_->getItemImage()->removeFromParent();
    figure_->finalize();
    figure_ = nullptr;
}

// --- Pages.

void ProfileDialog::_onMenuItemClick(engine::Node* sender) {
    openPage(sender->tag());
}

void ProfileDialog::openPage(int page) {
    if (page == tabs_.selected()) return;
    introduction_.stop();
    tabs_.select(page);
    btnLumoOpen->setVisible(page == PersonalMgr::infoTab && activities()->IsShowPlatFormLumoVip());
    fetchPage();
    pageOpened(page);
}

void ProfileDialog::fetchPage() {
    if (page() == PersonalMgr::messageBoardTab && board_->isToTheEnd()) {
        if (!board()->GetMsbTotalNum()) noMessageInfo->setVisible(false);  // until the answer says so
        board()->FetchNewMsg();
    }
    if (page() == PersonalMgr::medalTab) MedalMgr::GetInstance()->sendFetchMedalRequest(getUid());
}

void ProfileDialog::fetch() {
    profiles()->SendFetchPerson(getUid());
    fetchPage();
}

// New messages stand above those that are known: the board begins anew.
void ProfileDialog::fetchAnew() {
    if (page() != PersonalMgr::messageBoardTab) return ProfileDialog::fetch();
    profiles()->SendFetchPerson(getUid());
    board()->ClearMsg();
    board()->SendFetchMsbRequest(0);
}

bool ProfileDialog::showsBoard() const {
    return page() == PersonalMgr::messageBoardTab;
}

void ProfileDialog::setMsbData(const std::vector<MessageBoard>& messages) {
    noMessageInfo->setVisible(messages.empty());
    board_->setData(messages);
}

void ProfileDialog::refreshBoard() {
    board_->getTableView()->refreshInPlace();  // asks for nobody
}

void ProfileDialog::updateVoiceMsgNewFlag(int index, int flag) {
    board_->updateVoiceNewFlag(index, flag);
}

void ProfileDialog::setMedalData(const AllMedals& medals) {
    if (!medals_) {
        medals_ = ListLayer::createIn<MedalTable>(metalHolder);
        medalTableMade(*medals_);
    } else if (!medalOffset_) {
        refreshTableViewOffsetY();
    }
    medals_->setData(medals);
    if (const auto offset = std::exchange(medalOffset_, std::nullopt)) medals_->setOffsetY(*offset);
    tfMetalNum->setText(std::to_string(medals.completed.size() + medals.rewarded.size()));
    tfMetalValue->setText(std::to_string(medalValue()));
}

void ProfileDialog::refreshTableViewOffsetY() {
    if (medals_) medalOffset_ = medals_->getOffsetY();
}

// --- Facts about the player.

void ProfileDialog::setData(const FetchPersonRsp& profile) {
    const bool looksOther = profile.bGender != profile_.bGender;
    profile_ = profile;
    if (looksOther) makeFigure();
    updateUI();
}

void ProfileDialog::updateUI() {
    face_.show(profile_.ullUid, {.head = avatarHolder,
                                 .name = tfName,
                                 .level = level,
                                 .communityTitle = communityTitleHolder,
                                 .charmLevel = charmTitleHolder});
    iconBoy->setVisible(profile_.bGender == PERSON_GENDER_MALE);
    iconGirl->setVisible(profile_.bGender == PERSON_GENDER_FEMALE);
    tfDescription->setText(profile_.szMood);
    visitors_->setData(profile_.stVisitedList);
    noVisitorInfo->setVisible(!profile_.stVisitedList.bNumber);
    photos_->setData(profile_);
    tfToday->setText(std::to_string(profile_.dwVisitedTimes));
    tfAll->setText(std::to_string(profile_.wFriendNumber));
    tfBoth->setText(std::to_string(profile_.wMutualFriendNumber));
    tfFans->setText(PersonalMgr::GetFollowerNumberToString(profile_.dwNewFollowerNumber));
    tfLocation->setText(PelkoUtil::getCityInfoOnlyByAreaID(static_cast<int>(profile_.dwAreaID)));
    showCharm();
    showIntroduction();

    const DataManager* const data = DataManager::getInstance();
    LumoMemIconGroup->setVisible(activities()->IsShowPlatFormLumoVip());
    iconLumoMem->setVisible(data->isOpenPlatFormByType(PLATFORM_VIP_LUMO));
    iconLumoSuper->setVisible(data->isOpenPlatFormByType(PLATFORM_VIP_LUMO_SUPER));
    sorelVipIcon->setVisible(profile_.ullUid == UserData::g_UserId && data->isSorelMember());
}

void ProfileDialog::updateVoiceInfo(std::string_view info) {
    put(profile_.szMediaFileID, info);
    showIntroduction();
}

void ProfileDialog::showIntroduction() {
    introduction_.show({voiceGroup, btnVoicePlay, btnVoiceStop, tfVoicePlayTime}, profile_.szMediaFileID);
}

void ProfileDialog::showCharm() {
    const tagCharmLevel_Client* const row = CharmLevelMgr::GetInstance()->getCharmLevelByLevel(charmLevel());
    const int goal = row ? row->iCharmValue : 0;
    tfCharm->setText(goal ? formatText("%d/%d", {profile_.dwGlamour, goal}) : "0/0");
    charm_->setPercentage(goal ? static_cast<float>(profile_.dwGlamour) * 100 / static_cast<float>(goal) : 0);
}

void ProfileDialog::_onPressHelp() {
    CharmLevelMgr::GetInstance()->showCharmLevelDialog(true, charmLevel());
}

void ProfileDialog::_onPressCharmTip(engine::Node* sender, unsigned) {
    const std::string text =
        formatText("%s\n%s\n%s%d", {gameText(texts::whatCharmIs), gameText(texts::whatBadgesAre),
                                    gameText(texts::yourCharm), profile_.dwGlamour});
    DefaultTip::getInstance()->show(text, sender, 300, engine::Align::left, -20);
}

void ProfileDialog::_onPressLumoOpenSuper() {
    activities()->ShowLumoVipDialog(true, 1);
}
