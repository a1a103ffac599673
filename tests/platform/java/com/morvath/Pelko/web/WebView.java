package com.morvath.Pelko.web;

/** The entries of pages inside the game. */
public class WebView {
    public static native int checkSpecialUrl(String url);
    public static native void pageFinish();
}
