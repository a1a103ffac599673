#pragma once

// The pages that tell what is new.
class VersionIntoPage {
public:
    static void Show(bool show, int page);
};
