/*
 * Tests the player's state and its two time-based helpers. The first tests start an app with only
 * the player's slices and read the restored settings or the stored videos. The others need no app:
 * they feed player events to the heartbeat tracker and playback positions to the seek detector,
 * and move a clock by hand.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { Tracker } from '@/Analytics/Tracker';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { pickSlices, startApp } from '@/Store/startApp';
import { player } from './feature';
import { createHeartbeatTracker } from './heartbeat';
import { createSeekDetector } from './seekDetector';
import { VideoActions } from './VideoRedux';
import { parseVideoRecord } from './VideoTransforms';

const start = () => startApp(pickSlices(player));

test.each([
  ['no choice', {}, [null, null]],
  [
    'Wi-Fi only, from an older version',
    { enableAutoPlay: null, enableCellular: false },
    [true, false],
  ],
  ['off, from an older version', { enableAutoPlay: false, enableCellular: true }, [true, false]],
  [
    'everywhere, from an older version',
    { enableAutoPlay: true, enableCellular: true },
    [true, true],
  ],
  ['off', { enableAutoPlay: false, enableCellular: false, isMigrated: true }, [false, false]],
])('the stored autoplay setting is restored: %s', async (_, of, expected) => {
  // Only the last case is stored with `isMigrated`, and its values come back unchanged. After the
  // restore, the flag must be true in every case, even if nothing was stored.
  const stored = { '@': 'Record', name: 'VideoSettingRecord', of };
  await AsyncStorage.setItem('slice:videoSetting', JSON.stringify(stored));
  const { getState } = await start();
  const { enableAutoPlay, enableCellular, isMigrated } = getState().videoSetting;
  expect([enableAutoPlay, enableCellular, isMigrated]).toEqual([...expected, true]);
});

test('the videos of loaded lists are stored; a later version of a video replaces the earlier one', async () => {
  const { dispatch, getState } = await start();
  const record = (title: string) =>
    parseVideoRecord({
      article_id: 12,
      video_id: 'ab',
      title,
      publish_start_date: '2026-01-02T00:00:00.500Z',
    });
  // Both records have the same IDs and arrive in one dispatch, so they compete for the key
  // `12-ab-`. The half second of the publish date must survive the conversion to seconds.
  dispatch(VideoActions.videoUpdate([record('潮汐'), record('潮汐，重播')]));
  expect(getState().video.get('12-ab-')).toMatchObject({
    title: '潮汐，重播',
    type: 'youtube',
    duration: 0,
    publishTime: Date.UTC(2026, 0, 2) / 1000 + 0.5,
  });
});

test('a playing live stream sends a heartbeat every ten seconds, and all queued events every minute', () => {
  // The clock starts at 0, so the `ts` of a heartbeat equals the time that has passed in the test.
  jest.useFakeTimers({ now: 0 });
  const trackEvent = jest.spyOn(Tracker, 'trackEvent').mockReturnValue();
  const send = jest.spyOn(Tracker, 'dispatchEvents').mockReturnValue();
  const heartbeat = createHeartbeatTracker('tide');
  const emit = (eventType: string, more: Partial<VideoEvent> = {}) =>
    heartbeat.handleEvent({ eventType, sessionID: 's', videoID: 'tide', ...more });
  const countHeartbeats = (seconds: number) => {
    trackEvent.mockClear();
    // Android stops timers while a video is in full screen, but the player still sends `Time` events.
    for (let passed = 0; passed < seconds; passed += 0.5) {
      // Moves `Date.now()` without running timers. A tracker that relied on `setInterval` would
      // send nothing here.
      jest.setSystemTime(Date.now() + 500);
      emit('Time');
    }
    return trackEvent.mock.calls.length;
  };

  emit('StartPlay', { live: true });
  emit('Play');
  // A repeated `Play` restarts the ten seconds but must not add a second series of heartbeats.
  emit('Play');
  // Heartbeats are due at 10, 20 and 30 seconds. The next one would be at 40, after the pause.
  expect(countHeartbeats(35)).toBe(3);
  expect(trackEvent).toHaveBeenLastCalledWith('PlayerV2', 'PlayingLive', {
    ga: 's/tide',
    piwik: { sessionID: 's', videoID: 'tide', ts: 30_000, appVer: expect.any(String) },
  });
  emit('Pause');
  expect(countHeartbeats(60)).toBe(0);
  emit('Play');
  // `Play` starts a new interval, so 29 seconds contain the heartbeats after 10 and 20. They are
  // the fourth and fifth in total; the sixth, one second later, sends the queue.
  expect(countHeartbeats(29)).toBe(2);
  expect(send).not.toHaveBeenCalled();
  expect(countHeartbeats(1)).toBe(1);
  expect(send).toHaveBeenCalledTimes(1);
  emit('StartPlay', { live: false });
  expect(countHeartbeats(60)).toBe(0);
});

test('a jump in time is a seek, and dragging is only one; buffering and fast playback are not seeks', () => {
  let now = 0;
  const seeks: string[] = [];
  const updateTime = createSeekDetector(
    (from, to) => seeks.push(`${from}-${to}`),
    () => now,
  );
  const play = (...all: number[]) => {
    for (const time of all) {
      updateTime(time);
      now += 500;
    }
  };
  // The clock moves 0.5 seconds per call. Steps of 1 second are therefore playback at double
  // speed, and the repeated 2.5 is buffering.
  play(0, 0.5, 1.5, 2.5, 2.5, 2.5, 3);
  expect(seeks).toEqual([]);
  // Three jumps in a row are one drag: a single seek from 3, the last position before it, to 60.
  play(20, 40, 60, 60.5);
  play(5, 5);
  expect(seeks).toEqual(['3-60', '60.5-5']);
});
