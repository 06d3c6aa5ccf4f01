/*
 * Plays a movie and its sound with FFmpeg, on a thread that decodes ahead. Decoder::Decode opens
 * the place, fills a queue of pictures and a buffer of samples up to their limits, and then
 * sleeps. DecodedMovie::Advance passes samples to the mixer, takes the clock from what has been
 * heard, shows the latest picture that is due and wakes the thread. Both sides share the Decoder's
 * public fields under its mutex; the tracks and the converter belong to the thread, the scaler,
 * texture and clock to the movie.
 */
#include "engine/graphics/texture.h"
#include "engine/log.h"
#include "engine/movie/movie.h"
#include "engine/sound/audio_output.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>

namespace engine {
namespace {

struct Free {
    void operator()(AVFormatContext* format) const { avformat_close_input(&format); }
    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
    void operator()(SwrContext* converter) const { swr_free(&converter); }
};
template <class T> using Av = std::unique_ptr<T, Free>;

// Decoded pictures are large: one of 1920 x 1080 takes about 3 MB in the common 4:2:0 format.
constexpr std::size_t picturesAhead = 4;
constexpr float soundAhead = 0.5f;    // seconds that the decoder keeps ready
constexpr float soundInMixer = 0.25f; // seconds given to the mixer beforehand: longer than a slow frame
constexpr int soundRate = 48000;
constexpr int largestPicture = 4096;

std::string AvError(int code)
{
    char text[AV_ERROR_MAX_STRING_SIZE] = "";
    av_strerror(code, text, sizeof text);
    return text;
}

/// One stream of the file: packets come in, decoded frames go out.
class Track {
public:
    // Returns false if there is no such stream or its decoder doesn't open. The track then takes
    // no packets, and the movie can still play the other one.
    bool Open(AVFormatContext& format, AVMediaType type)
    {
        const AVCodec* decoder = nullptr;
        index = av_find_best_stream(&format, type, -1, -1, &decoder, 0);
        if (index < 0 || !decoder) return false;
        const AVStream& stream = *format.streams[index];
        // Timestamps count in this unit: with 1/90000, 180000 means 2 s. The frame's duration is 0
        // if the file gives no rate.
        timeBase = av_q2d(stream.time_base);
        frameSeconds = stream.avg_frame_rate.num > 0 ? 1 / av_q2d(stream.avg_frame_rate) : 0;
        codec.reset(avcodec_alloc_context3(decoder));
        if (avcodec_parameters_to_context(codec.get(), stream.codecpar) < 0 ||
            avcodec_open2(codec.get(), decoder, nullptr) < 0)
            codec.reset();
        return Alive();
    }
    /// False once the last frame is out.
    bool Alive() const { return codec != nullptr; }
    const AVCodecContext& Codec() const { return *codec; }
    bool Takes(const AVPacket& packet) const { return Alive() && packet.stream_index == index; }
    void Add(Av<AVPacket> packet) { packets.push_back(std::move(packet)); }
    bool HasPackets() const { return !packets.empty(); }
    double FrameSeconds() const { return frameSeconds; }
    double Seconds(const AVFrame& frame) const { return static_cast<double>(frame.best_effort_timestamp) * timeBase; }

    /// The next frame, or none when the codec needs another packet first. When the file has ended, it gives the frames
    /// that are left.
    Av<AVFrame> Step()
    {
        // Frames are taken out before a packet goes in, because one packet can yield several.
        // After feeding the codec, Step returns null and has to be called again.
        Av<AVFrame> frame(av_frame_alloc());
        const int received = avcodec_receive_frame(codec.get(), frame.get());
        if (received >= 0) return frame;
        if (received != AVERROR(EAGAIN)) {
            // The stream has ended or failed. Without its codec the track is no longer Alive, and
            // Decode stops asking it for frames.
            codec.reset();
        } else if (packets.empty()) {
            // A null packet tells the codec that nothing more will come, and it then refuses
            // further packets. So Step may meet an empty queue only after the file has ended,
            // which Decode checks before it calls.
            avcodec_send_packet(codec.get(), nullptr);
        } else {
            avcodec_send_packet(codec.get(), packets.front().get()); // a damaged packet is left out
            packets.pop_front();
        }
        return nullptr;
    }

private:
    int index = -1;
    double timeBase = 0, frameSeconds = 0;
    Av<AVCodecContext> codec;
    std::deque<Av<AVPacket>> packets;
};

/// Reads and decodes a little ahead of what has been shown and heard. Its thread keeps it alive and isn't waited for:
/// without a network, looking up the server's name can't be interrupted and takes many seconds.
class Decoder {
public:
    explicit Decoder(std::string place) : place(std::move(place)) {}
    void Decode();
    void Close()
    {
        {
            // Under the mutex, the flag can't change between Decode's test and its wait; otherwise
            // the wake-up could be lost and the thread would sleep on.
            std::lock_guard lock(mutex);
            closing = true;
        }
        changed.notify_all();
    }

    struct TimedPicture {
        double time = 0;
        Av<AVFrame> frame;
    };
    // Shared with the movie, under the mutex.
    std::mutex mutex;
    std::condition_variable changed;
    Movie::State state = Movie::State::Loading;
    bool sees = false, hears = false; // whether more pictures and more sound are to come
    double end = 0;                   // when the last decoded picture ends, in seconds
    std::deque<TimedPicture> pictures;
    std::vector<std::int16_t> samples; // left and right alternate

private:
    std::string Open(Av<AVFormatContext>& format, Track& video, Track& audio);
    void Read(AVFormatContext& format, Track& video, Track& audio);
    void KeepSound(const AVFrame& frame);

    const std::string place;
    // Atomic because FFmpeg's interrupt callback reads it without the mutex.
    std::atomic<bool> closing = false;
    Av<SwrContext> converter;
    bool fileEnded = false;
};

class DecodedMovie : public Movie {
public:
    DecodedMovie(const std::string& place, AudioOutput& output)
        : decoder(std::make_shared<Decoder>(place)), output(output)
    {
        ConnectSound();
        // The thread holds its own share of the Decoder and nothing of the movie, so the movie can
        // be destroyed while Decode still runs.
        std::thread([decoder = decoder] { decoder->Decode(); }).detach();
    }
    ~DecodedMovie() override { decoder->Close(); }
    State Advance(float seconds) override;
    void SetPaused(bool paused) override { sound->SetPaused(paused); }
    void SetVolume(float newVolume) override
    {
        volume = newVolume;
        sound->Set({.gain = volume, .priority = 0});
    }
    std::shared_ptr<Texture> Picture() const override { return picture; }

private:
    void ConnectSound() { sound.emplace(output, AudioVoice::Sound{.gain = volume, .priority = 0}, 2, soundRate); }
    void PassTime(float seconds);
    void Show(const AVFrame& frame);

    const std::shared_ptr<Decoder> decoder;
    AudioOutput& output;
    std::optional<AudioStream> sound;
    float volume = 1;
    std::shared_ptr<Texture> picture;
    Av<SwsContext> scaler;
    std::vector<std::uint8_t> pixels;
    // Both in seconds: the clock is the place in the movie, and appended is how much sound the
    // mixer has been given since the start.
    double clock = 0, appended = 0;
};

void Decoder::Decode()
{
    Av<AVFormatContext> format;
    Track video, audio;
    const std::string error = Open(format, video, audio);
    // Closing interrupts Open and makes it fail, which is no reason for a warning.
    if (!error.empty() && !closing) Log(LogKind::Warning, "movie: " + error);

    std::unique_lock lock(mutex);
    state = error.empty() ? Movie::State::Running : Movie::State::Failed;
    while (error.empty() && !closing) {
        // Updated before the return, because Advance can tell that the movie is over only when
        // both are false.
        sees = video.Alive();
        hears = audio.Alive();
        if (!sees && !hears) return;
        const bool wantsPicture = sees && pictures.size() < picturesAhead;
        const bool wantsSound = hears && samples.size() < static_cast<std::size_t>(soundAhead * soundRate * 2);
        if (!wantsPicture && !wantsSound) {
            changed.wait(lock);
            continue;
        }
        // Reading and decoding can take long, and Advance must be able to lock the mutex
        // meanwhile.
        lock.unlock();
        Av<AVFrame> frame;
        // Pictures go before sound, and the file is read when no wanted track has packets. Packets
        // for the other track queue up in the meantime. A round handles at most one frame or
        // packet, so closing is noticed between them.
        if (wantsPicture && (video.HasPackets() || fileEnded)) {
            if ((frame = video.Step())) {
                std::lock_guard adding(mutex);
                const double time = video.Seconds(*frame);
                // The last picture stays for its own duration: at 10 s, with 25 pictures a second,
                // the end is 10.04 s.
                end = time + video.FrameSeconds();
                pictures.push_back({time, std::move(frame)});
            }
        } else if (wantsSound && (audio.HasPackets() || fileEnded)) {
            if ((frame = audio.Step())) KeepSound(*frame);
        } else {
            Read(*format, video, audio);
        }
        lock.lock();
    }
}

std::string Decoder::Open(Av<AVFormatContext>& format, Track& video, Track& audio)
{
    // Made beforehand so that the interrupt callback already works while the place is being
    // opened, which can block on the network.
    AVFormatContext* opened = avformat_alloc_context();
    opened->interrupt_callback = {[](void* movie) { return static_cast<Decoder*>(movie)->closing ? 1 : 0; }, this};
    const bool remote = place.find("://") != place.npos;
    AVDictionary* options = nullptr;
    // The list also covers the protocols beneath, so https needs tcp and tls in it.
    av_dict_set(&options, "protocol_whitelist", remote ? "http,https,tcp,tls" : "file", 0);
    if (remote) {
        av_dict_set(&options, "rw_timeout", "30000000", 0); // microseconds
        av_dict_set(&options, "tls_verify", "1", 0);        // by default the library trusts any certificate
        av_dict_set(&options, "reconnect", "1", 0);         // otherwise the movie ends when the connection breaks
        av_dict_set(&options, "reconnect_delay_max", "10", 0);
    }
    const int result = avformat_open_input(&opened, place.c_str(), nullptr, &options);
    av_dict_free(&options);
    if (result < 0) return AvError(result);
    // Owned only from here on: when opening fails, avformat_open_input has already freed the
    // context.
    format.reset(opened);
    if (const int found = avformat_find_stream_info(opened, nullptr); found < 0) return AvError(found);
    const bool hasPicture = video.Open(*opened, AVMEDIA_TYPE_VIDEO), hasSound = audio.Open(*opened, AVMEDIA_TYPE_AUDIO);
    if (!hasPicture && !hasSound) return "nothing in it can be decoded";
    if (hasPicture && std::max(video.Codec().width, video.Codec().height) > largestPicture)
        return "too large a picture";
    return {};
}

void Decoder::Read(AVFormatContext& format, Track& video, Track& audio)
{
    Av<AVPacket> packet(av_packet_alloc());
    // A failure of any kind counts as the end, and what is queued still plays. A packet that
    // neither track takes is freed on return.
    if (av_read_frame(&format, packet.get()) < 0)
        fileEnded = true;
    else if (video.Takes(*packet))
        video.Add(std::move(packet));
    else if (audio.Takes(*packet))
        audio.Add(std::move(packet));
}

void Decoder::KeepSound(const AVFrame& frame)
{
    // Set up from the first frame and then kept, since it holds samples back between calls. The
    // source gets the default layout for its number of channels.
    if (!converter) {
        AVChannelLayout from{}, to{};
        av_channel_layout_default(&to, 2);
        av_channel_layout_default(&from, frame.ch_layout.nb_channels);
        SwrContext* made = nullptr;
        swr_alloc_set_opts2(&made, &to, AV_SAMPLE_FMT_S16, soundRate, &from, static_cast<AVSampleFormat>(frame.format),
            frame.sample_rate, 0, nullptr);
        converter.reset(made);
        if (!made || swr_init(made) < 0) return;
    }
    // The size is an upper bound, and swr_convert returns the true count per channel: 1024 samples
    // at 44100 Hz become about 1115, or 2230 numbers for both channels. A negative count is an
    // error and adds nothing.
    std::vector<std::int16_t> part(
        static_cast<std::size_t>(std::max(0, swr_get_out_samples(converter.get(), frame.nb_samples))) * 2);
    auto* out = reinterpret_cast<std::uint8_t*>(part.data());
    const int made = swr_convert(converter.get(), &out, static_cast<int>(part.size() / 2),
        const_cast<const std::uint8_t**>(frame.extended_data), frame.nb_samples);
    std::lock_guard lock(mutex);
    samples.insert(samples.end(), part.begin(), part.begin() + std::max(made, 0) * 2);
}

Movie::State DecodedMovie::Advance(float seconds)
{
    std::unique_lock lock(decoder->mutex);
    if (decoder->state != State::Running) return decoder->state;
    PassTime(seconds);
    auto& pictures = decoder->pictures;
    Decoder::TimedPicture due;
    // Pictures that are already past are skipped: with the clock at 1.05, those at 1.00 and 1.04
    // leave the queue, 1.04 is shown and 1.08 stays.
    for (; !pictures.empty() && pictures.front().time <= clock; pictures.pop_front()) due = std::move(pictures.front());
    const bool isOver = !decoder->sees && !decoder->hears && pictures.empty() && decoder->samples.empty();
    // Even with nothing left to decode or hand over, the last picture must have had its time and
    // the mixer must have played its sound.
    if (isOver && clock >= decoder->end && sound->SecondsAhead() == 0) decoder->state = State::Ended;
    const State now = decoder->state;
    // The picture that is due now belongs to this function, so it is converted without holding up
    // the decoder.
    lock.unlock();
    decoder->changed.notify_all();
    if (due.frame) Show(*due.frame);
    return now;
}

/// Playback follows the sound. While data are missing, both picture and sound wait.
void DecodedMovie::PassTime(float seconds)
{
    if (!sound->HasSource()) ConnectSound(); // the sound device has changed
    auto& samples = decoder->samples;
    // With 0.1 s left in the mixer, 0.15 s are missing: 7200 pairs or 14400 samples. Doubling
    // after the cast keeps the number even, so that left and right never change places.
    const auto missing = static_cast<std::ptrdiff_t>((soundInMixer - sound->SecondsAhead()) * soundRate) * 2;
    if (missing > 0 && !samples.empty()) {
        const auto part = std::min(missing, static_cast<std::ptrdiff_t>(samples.size()));
        sound->Append({samples.data(), static_cast<std::size_t>(part)});
        samples.erase(samples.begin(), samples.begin() + part);
        appended += static_cast<double>(part / 2) / soundRate;
    }
    const float ahead = sound->SecondsAhead();
    // If 3 s were given and 0.2 s are still unheard, the clock is at 2.8 s; max keeps it from
    // going back. With no sound left or to come, the frame's time moves it, but only if a picture
    // is ready or none will follow. Otherwise it stands still.
    if (ahead > 0)
        clock = std::max(clock, appended - ahead);
    else if (!decoder->hears && (!decoder->sees || !decoder->pictures.empty()))
        clock += seconds;
}

void DecodedMovie::Show(const AVFrame& frame)
{
    // The old scaler is handed over with release because the call either keeps it or frees it and
    // makes another.
    scaler.reset(
        sws_getCachedContext(scaler.release(), frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
            frame.width, frame.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    if (!scaler) return;
    // The color matrix and range are the frame's own. In fixed point, 1 << 16 is 1.0, which leaves
    // contrast and saturation as they are.
    const int* colors = sws_getCoefficients(frame.colorspace);
    sws_setColorspaceDetails(
        scaler.get(), colors, frame.color_range == AVCOL_RANGE_JPEG, colors, 0, 0, 1 << 16, 1 << 16);
    const std::size_t row = static_cast<std::size_t>(frame.width) * 4;
    pixels.resize(row * frame.height);
    // Writes the rows from the lowest up, as textures have them.
    std::uint8_t* const top[] = {pixels.data() + row * (frame.height - 1)};
    // A negative step goes from the last row back to the first: with 3 rows of 16 bytes, writing
    // starts at byte 32, then 16, then 0.
    const int upwards[] = {-static_cast<int>(row)};
    sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, top, upwards);
    // While the size stays the same, the texture that Picture has handed out is overwritten; a new
    // size makes a new one, so callers must ask again.
    if (!picture || picture->width != frame.width || picture->height != frame.height)
        picture = std::make_shared<Texture>(Texture::Kind::Picture, frame.width, frame.height);
    picture->Write(0, 0, frame.width, frame.height, pixels);
}

} // namespace

std::unique_ptr<Movie> OpenMovie(const std::string& place, AudioOutput& output)
{
    av_log_set_level(AV_LOG_QUIET); // DecodedMovie logs what goes wrong
    return std::make_unique<DecodedMovie>(place, output);
}

} // namespace engine
