#pragma once

#include <string>

#include "engine/core/Node.h"

// The place of a web page in the scene. The phone lays the page over it; it closes with this node.
class WebViewNode : public engine::Node {
public:
    static WebViewNode* create() { return engine::make<WebViewNode>(); }
    ~WebViewNode() override;
    static bool isWebAddress(const std::string& address);  // others, such as those of files, never open

    // To be called once the node stands in the tree with its size. `extra` has no effect.
    virtual void open(bool flag, const std::string& address, const std::string& extra = {});
    virtual std::string getUrl() const { return address_; }
    virtual void goTop();
    virtual void preURL(const std::string& address);  // loads ahead, and shows nothing

private:
    void load() const;

    std::string address_;
    bool flag_ = false;
};
