#pragma once

#include <string>
#include <vector>

#include "desktop/PhonePage.h"

class Button;
class FilmPlayer;
class Image;
class RawImage;
class Text;
class Texture;

// An ad. It can be left at any time; only who has seen all of it has earned what a video brings.
class FilmPage : public PhonePage {
    DESCRIBED(FilmPage, PhonePage)

public:
    void Play(const std::string& film, bool isVideo, std::function<void(bool isSeen)> onEnd);

private:
    Ref<FilmPlayer> player;
    Ref<RawImage> picture;
    Ref<Text> left;
    bool isVideo = false;
    std::function<void(bool)> onEnd;

    void OnClose();
    void OnBack() override { OnClose(); }
    void OnLateUpdate() override;
};

// Asks something that has several answers, one below the other. The back key is the last of them.
class ChoicePage : public PhonePage {
    DESCRIBED(ChoicePage, PhonePage)

public:
    void Ask(const std::string& question, const std::vector<std::string>& answers, std::function<void(int)> onAnswer);

private:
    Ref<Text> question;
    std::vector<Ref<Text>> answers;
    int count = 0;
    std::function<void(int)> onAnswer;

    void OnAnswer(int number);
    void OnBack() override { OnAnswer(count - 1); }
};

// What the game gives away: a picture, words and a link. They can be copied, or left alone.
class SharePage : public PhonePage {
    DESCRIBED(SharePage, PhonePage)

public:
    void Offer(const std::string& file, const std::string& words, const std::string& link,
               std::function<void(bool isShared)> onEnd);

private:
    Ref<Image> picture;
    Ref<Text> words, copy, leave;
    Ref<Texture> texture;
    std::string copied;
    std::function<void(bool)> onEnd;

    void OnCopy();
    void OnBack() override;
    void OnDestroyed() override;
};
