/*
 * Draws a chat line as a bubble with its corners, name, head and time, and can also measure one
 * without showing it. Both ways go through layOut, so the measured height agrees with the drawn
 * one. layOut settles the side, the bubble's size and its position, and the later steps of show
 * build on these. One object can show many lines in turn, so the steps also hide or replace what
 * the line before has left.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatPaoPao.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ChatModule/voice/ChatVoiceItemLayer.h"
#include "Classes/funcmodules/CommUI/widgets/UIChatText.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ChatConfigData.h"

using engine::Point;
using engine::Size;

namespace {

// The head's column is 8 wider than the head, which is the gap between head and bubble.
constexpr float headSize = 94, headColumn = 102, nameLine = 22;

}  // namespace

// What the two tables of bubbles have in common.
struct ChatPaoPao::Look {
    int picture = 0;
    float fontSize = 24;
    engine::Colour colour;
    engine::Insets margin, inset;  // the space around the text; the picture's border, which doesn't stretch
    // A view into the table's row, not a copy: the row must outlive the Look.
    std::span<const tagBubbleCorner, 4> corners;

    // The two tables have separate row types with the same field names, so one template reads
    // both.
    template <class Row>
    explicit Look(const Row& row)
        : picture(row.dwIconID),
          fontSize(row.bFontSize),
          colour{row.bRed, row.bGreen, row.bBlue},
          margin(insets(row.aiMargin)),
          inset(insets(row.aiInset)),
          corners(row.astCorner) {}
    static engine::Insets insets(const int32_t (&sides)[4]) {
        return {float(sides[0]), float(sides[1]), float(sides[2]), float(sides[3])};
    }
};

// A bubble that this version's tables don't have yet looks like the one that everybody has.
ChatPaoPao::Look ChatPaoPao::lookOf(int bubbleId, Style style) {
    const auto& bubbles = config<ChatConfigData>();
    const auto look = [](const auto* row, const auto* first) {
        // Static because the Look keeps a view of the row's corners, which would dangle after the
        // return if this were an ordinary local. There is one for each row type.
        static const std::remove_cvref_t<decltype(*row)> none;
        return Look(row ? *row : first ? *first : none);
    };
    const auto id = static_cast<uint32_t>(bubbleId);
    // The style picks the table, so the same bubble id can look different in the world's chat and
    // in private.
    return style == speaker
               ? look(bubbles.getBubbleCfgByID(id), bubbles.getBubbleCfgByID(firstSpeaker))
               : look(bubbles.getFriendBubbleCfgByID(id), bubbles.getFriendBubbleCfgByID(firstBubble));
}

bool ChatPaoPao::init() {
    Layer::init();
    // With the anchor at the lower left, positions mean that corner. showName and showTime change
    // it for labels that end on the right. The bubble is added before the text, which has to lie
    // over it.
    const auto add = [this](auto* node) {
        node->setAnchor({0, 0});
        addChild(node);
        return node;
    };
    bubble_ = add(engine::make<engine::NineSlice>());
    text_ = add(UIChatText::create());
    headHolder_ = add(engine::Layer::create());
    headHolder_->setContentSize({headSize, headSize});
    vipHolder_ = add(engine::Layer::create());
    gender_ = add(engine::Sprite::create());
    gender_->setScale(0.7f);
    name_ = add(engine::TextLabel::create("", "Helvetica", 22));
    time_ = add(engine::TextLabel::create("", "Helvetica", 17));
    time_->setColour({226, 236, 220});
    vip_ = add(engine::FontLabel::create("", "UI/Font/fontVip2.fnt"));
    // Gets no picture here; placeHead lays it over the head or over the name.
    headButton_ = add(engine::Button::create());
    headButton_->setGrowsWhenPressed(false);
    headButton_->addHandler(engine::ControlHandler(this, &ChatPaoPao::pressHead));
    return true;
}

float ChatPaoPao::heightOf(const ChatLine& line, Style style) {
    // One bubble serves for measuring. It has no parent to hold it, so it is retained once and
    // kept. Each call lays it out anew and reads the height straight away.
    static ChatPaoPao* const ruler = [] {
        auto* const made = engine::make<ChatPaoPao>();
        made->retain();
        return made;
    }();
    ruler->layOut(line, style, lookOf(line.bubbleId, style));
    return ruler->contentSize().height;
}

void ChatPaoPao::show(const ChatLine& line, Style style) {
    const Look look = lookOf(line.bubbleId, style);
    uid_ = line.from;
    // The order matters: layOut sets isOnRight_ and the sizes that the others read, and showTime
    // takes its height from the name that showName has placed.
    layOut(line, style, look);
    showCorners(look);
    showName(line, style);
    placeHead(style);
    showTime(line.time);
}

void ChatPaoPao::layOut(const ChatLine& line, Style style, const Look& look) {
    const engine::Insets &margin = look.margin, &inset = look.inset;
    const float column = style == speaker ? 0 : headColumn;
    isOnRight_ = style == privateBubble && line.from == UserData::g_UserId;

    // Font, colour and width limit come before contentOf sets the words, so that the size read
    // afterwards fits them. In private with margins of 20 on both sides the text may be 493 - 102
    // - 40 = 351 wide.
    text_->setStringFontSize(look.fontSize);
    text_->setStringFontColor(look.colour);
    text_->setLimitWidth(width - column - margin.left - margin.right);
    engine::Node* const content = contentOf(line);
    const Size text = content->contentSize();
    // A short text still gets a bubble as large as the picture's fixed borders, which would
    // otherwise overlap.
    const Size size{std::max(text.width + margin.left + margin.right, inset.left + inset.right),
                    std::max(text.height + margin.top + margin.bottom, inset.top + inset.bottom)};

    bubble_->setPicture(engine::formatText("icon/%d.png", {look.picture}));
    bubble_->setInsets(inset);
    bubble_->setContentSize(size);
    // On the right the head's column lies at the right edge: a bubble 200 wide starts at 493 - 102
    // - 200 = 191 and ends at 391, and the head begins at 399.
    bubble_->setPosition({isOnRight_ ? width - column - size.width : column, 0});
    content->setPosition(bubble_->position() + Point{margin.left, margin.bottom});
    // The name's line is added above the bubble, and in both styles the result is at least as high
    // as a head: a bubble of 40 gives 62, which becomes 94.
    setContentSize({width, std::max(size.height + nameLine, headSize)});
}

// The words, or a button that plays the voice.
engine::Node* ChatPaoPao::contentOf(const ChatLine& line) {
    text_->setString(line.isVoice ? "" : line.text);
    // The voice layer is made with the first voice line and kept; for words it is just hidden.
    if (voice_) voice_->setVisible(line.isVoice);
    if (!line.isVoice) return text_;
    if (!voice_) addChild(voice_ = engine::make<ChatVoiceItemLayer>());
    // Reads isOnRight_, which layOut must have set for this line already.
    voice_->setLeft(!isOnRight_);
    voice_->setData(line.text, line.isOfGuild);
    // Gives the layer a content size, so that layOut can measure it like a text.
    voice_->setContentSize(voice_->getSize());
    return voice_;
}

void ChatPaoPao::showCorners(const Look& look) {
    // With the same picture the sprites stay and are just moved, so their animations run on
    // without starting over. Another picture replaces them.
    const bool isSame = look.picture == picture_;
    picture_ = look.picture;
    const Size size = bubble_->contentSize();
    // Upper left, upper right, lower left, lower right: the order must match the table's corners
    // and the numbers in the animations' names.
    const Point places[] = {{0, size.height}, {size.width, size.height}, {0, 0}, {size.width, 0}};
    for (size_t i = 0; i < std::size(places); i++) {
        const tagBubbleCorner& corner = look.corners[i];
        if (!isSame && corners_[i]) {
            corners_[i]->removeFromParent();
            corners_[i] = nullptr;  // it lives on until the frame ends
        }
        if (!corner.bShow) continue;
        if (!corners_[i]) addChild(corners_[i] = engine::Sprite::create());
        corners_[i]->setPosition(bubble_->position() + places[i] + Point{float(corner.iX), float(corner.iY)});
        if (isSame) continue;
        // Picture 12 and the lower left corner give "12_2", with its frames in
        // "12_2_AniConfig.plist".
        const std::string name = engine::formatText("%d_%d", {look.picture, i});
        if (engine::Action* twinkle = AnimationUtil::getAnimate(name + "_AniConfig.plist", name, engine::forEver))
            corners_[i]->runAction(twinkle);
    }
}

// In the world's chat the gender and the VIP level stand before the name; in private only the name.
void ChatPaoPao::showName(const ChatLine& line, Style style) {
    const Size size = bubble_->contentSize();
    const Point above = bubble_->position() + Point{isOnRight_ ? size.width : 0, size.height};
    // Stays null in private and for a speaker whose data isn't there yet; gender and VIP level are
    // then hidden and the name moves to the edge.
    const auto* const player = style == speaker ? HeadMgr::getInstance()->getPlayerInfo(line.from) : nullptr;
    const bool isVip = player && player->bVIPLevel;
    gender_->setVisible(player);
    vip_->setVisible(isVip);
    if (player)
        gender_->setPicture(player->bGender ? "UI/Panel/common/icon/icon_Boy.png"
                                            : "UI/Panel/common/icon/icon_girl.png");
    if (isVip) vip_->setText(engine::formatText("V%d", {player->bVIPLevel}));
    gender_->setPosition(above + Point{4, 0});
    vip_->setPosition(above + Point{40, 0});
    name_->setAnchor({isOnRight_ ? 1.0f : 0.0f, 0});
    // Measured after the level's text is set: a label 30 wide puts the name at 78, against 40 with
    // the gender alone.
    const float afterVip = 48 + vip_->contentSize().width;
    name_->setPosition(above + Point{isVip ? afterVip : player ? 40.0f : 0.0f, 0});
}

void ChatPaoPao::placeHead(Style style) {
    const bool hasHead = style == privateBubble;
    const float x = isOnRight_ ? width - headSize : 0, y = contentSize().height - headSize;
    headHolder_->setVisible(hasHead);
    vipHolder_->setVisible(hasHead);
    headHolder_->setPosition({x, y});
    vipHolder_->setPosition({x + headSize / 2, y + headSize / 2});
    // In the world's chat no head is shown, so the button covers the start of the name's line
    // instead.
    headButton_->setContentSize(hasHead ? Size{headSize, headSize} : Size{200, 30});
    headButton_->setPosition(hasHead ? Point{x, y} : Point{0, bubble_->contentSize().height});
    // Faces don't request missing players here: the list does that for all whom it shows.
    if (!uid_) {
        // Uid 0 stands for the guild itself. pressHead ignores such a line, as there is no player
        // to show.
        constexpr int guild = 377;
        face_.showPicture("Npc/guildAvatar.png", {.head = headHolder_, .vipFrame = vipHolder_, .name = name_});
        name_->setText(gameText(guild));
    } else if (hasHead) {
        face_.show(uid_, {.head = headHolder_, .vipFrame = vipHolder_, .name = name_}, true);
    } else {
        face_.show(uid_, {.name = name_}, true);
    }
}

// The time stands at the other end of the name's line.
void ChatPaoPao::showTime(uint32_t time) {
    // A time of 0 means that none is known, and the label stays empty.
    time_->setText(time ? PelkoUtil::GetTimeStr(time) : "");
    time_->setAnchor({isOnRight_ ? 0.f : 1.f, 0});
    time_->setPosition({isOnRight_ ? 0 : width, name_->position().y});
}

void ChatPaoPao::pressHead() {
    // The player's own head doesn't open anything either.
    if (uid_ && uid_ != UserData::g_UserId) profiles()->ShowStrangerInfoDialog(true, uid_);
}
