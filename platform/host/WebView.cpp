#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/WebViewModule/UI/WebViewDialog.h"
#include "data/ConfigMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Singleton.h"
#include "engine/device/Http.h"
#include "engine/device/Native.h"
#include "engine/device/View.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "engine/ui/ScrollView.h"
#include "platform/NativeEntries.h"
#include "platform/host/Host.h"

// On a desktop a card with text stands in for web pages inside the game. The town server has
// the texts of the game's own pages. A page's address holds the player's token, so nothing of
// it but the page's name leaves this file.
namespace {

using namespace engine;

constexpr const char* elsewhere = "You can read this page on your phone.";

// Where the text of a page is: "help" of "https://www.pelko.example/help.shtml?token". Empty for other sites.
std::string textAddress(std::string_view page) {
    constexpr std::string_view site = "https://www.pelko.example/";
    const std::string& server = ConfigMgr::GetInstance()->GetServerConfig()->httpResUrl;
    if (!page.starts_with(site) || server.empty()) return "";
    page = page.substr(0, page.find_first_of("?#"));
    page.remove_prefix(page.rfind('/') + 1);
    return server + "pages/" + std::string(page.substr(0, page.find('.')));
}

class Card : public ColourLayer {
public:
    static Card* create(Size size, const std::string& page) {
        Card* card = make<Card>();
        card->setColour({255, 243, 218});
        card->setContentSize(size);
        card->load(textAddress(page));
        return card;
    }

private:
    void load(const std::string& address) {
        if (address.empty()) return write(elsewhere);
        const Ref<HttpRequest> request = HttpRequest::create();
        request->url = address;
        request->mostSeconds = 10;
        request->completed = {this, &Card::loaded};
        Http::get().send(request);
    }
    void loaded(const HttpResponse& answer) { write(answer.success ? answer.body : elsewhere); }

    // The first line is the title. What is longer than the card can be dragged.
    void write(std::string_view text) {
        constexpr float margin = 28, titleSize = 32, textSize = 23, gap = 16;
        const Size size = contentSize(), room{size.width - 2 * margin, size.height - 2 * margin};
        const size_t end = std::min(text.find('\n'), text.size());
        Label* title =
            TextLabel::create(text.substr(0, end), "Helvetica", titleSize, {room.width, 0}, Align::centre);
        Label* rest = TextLabel::create(text.substr(end), "Helvetica", textSize, {room.width, 0});
        ScrollView* view = ScrollView::create(room);
        const float height = title->contentSize().height + gap + rest->contentSize().height;
        view->container()->setContentSize({room.width, height});
        float top = height;
        for (Label* label : {title, rest}) {
            label->setColour({89, 46, 30});
            label->setAnchor({0, 1});
            label->setPosition({0, top});
            view->container()->addChild(label);
            top -= label->contentSize().height + gap;
        }
        view->setPosition({margin, margin});
        addChild(view);
        view->setContentOffset(view->startOffset());
        NativeEntries::pageFinish();
    }
};

Weak<Node> card;

void close() {
    if (card) card->removeFromParent();
    card = nullptr;
}

// Place and size are in pixels, from the screen's upper left corner. The card is a part of the window that asks
// for it, so that what opens later covers both.
void open(const std::string& page, int x, int y, int width, int height) {
    if (!width || !height) return;  // only loads ahead
    close();
    const Size design = View::get().designSize(), frame = View::get().frameSize();
    const float wide = design.width / frame.width, high = design.height / frame.height;
    Node* node = Card::create({width * wide, height * high}, page);
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    Node* const window = windows.empty() ? Director::get().runningScene() : static_cast<Node*>(windows.back());
    node->setPosition(window->fromWorld({x * wide, design.height - (y + height) * high}));
    window->addChild(node);
    card = node;
}

// A window for pages that a phone would open in its browser.
class PageWindow : public WebPageDialog {
public:
    DialogType GetDialogType() override { return {}; }
    void open(const std::string& page) {
        page_ = page;
        setHolder(SceneMgr::GetInstance()->getWindowHolder());
        show(true);
    }

protected:
    void _beforeShow() override { openPage(page_); }

private:
    std::string page_;
};

}  // namespace

bool host::showOwnPage(const std::string& page) {
    static auto& window = *new Ref<PageWindow>;
    if (textAddress(page).empty()) return false;
    madeOnce(window)->open(page);
    return true;
}

void host::addWebViewMethods() {
    setJavaMethod("OpenUrl", "(Ljava/lang/String;IIIIZ)V", [](const std::vector<JavaValue>& arguments) {
        const auto number = [&](size_t index) { return std::get<int>(arguments[index]); };
        open(std::get<std::string>(arguments[0]), number(1), number(2), number(3), number(4));
        return JavaValue();
    });
    setJavaMethod("closeWebView", "()V", [](const auto&) {
        close();
        return JavaValue();
    });
    setJavaMethod("goTop", "()V", [](const auto&) { return JavaValue(); });
    setJavaMethod("getWinWidth", "()I",
                  [](const auto&) { return static_cast<int>(View::get().frameSize().width); });
    setJavaMethod("getWinHeight", "()I",
                  [](const auto&) { return static_cast<int>(View::get().frameSize().height); });
}
