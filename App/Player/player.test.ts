import AsyncStorage from '@react-native-async-storage/async-storage';
import { Tracker } from '@/Analytics/Tracker';
import type { VideoEvent } from '@/Analytics/videoEvents';
import { startApp, withSlicesOnly } from '@/Store/startApp';
import { player } from './feature';
import { createHeartbeat } from './heartbeat';
import { createSeekDetector } from './seekDetector';
import { VideoActions } from './VideoRedux';
import { parseVideoRecord } from './VideoTransforms';

const start = () => startApp(withSlicesOnly(player));

test.each([
  ['nobody was asked', {}, [null, null]],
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
])('the stored autoplay setting comes back: %s', async (_, of, expected) => {
  const stored = { '@': 'Record', name: 'VideoSettingRecord', of };
  await AsyncStorage.setItem('slice:videoSetting', JSON.stringify(stored));
  const { getState } = await start();
  const { enableAutoPlay, enableCellular, isMigrated } = getState().videoSetting;
  expect([enableAutoPlay, enableCellular, isMigrated]).toEqual([...expected, true]);
});

test('the videos of loaded lists are kept, of one that came twice the later form', async () => {
  const { dispatch, getState } = await start();
  const record = (title: string) =>
    parseVideoRecord({
      article_id: 12,
      video_id: 'ab',
      title,
      publish_start_date: '2026-01-02T00:00:00.500Z',
    });
  dispatch(VideoActions.videoUpdate([record('潮汐'), record('潮汐，重播')]));
  expect(getState().video.get('12-ab-')).toMatchObject({
    title: '潮汐，重播',
    type: 'youtube',
    duration: 0,
    publishTime: Date.UTC(2026, 0, 2) / 1000 + 0.5,
  });
});

test('a live stream is reported every ten seconds that it plays, and each minute all is sent', () => {
  jest.useFakeTimers({ now: 0 });
  const report = jest.spyOn(Tracker, 'trackEvent').mockReturnValue();
  const send = jest.spyOn(Tracker, 'dispatchEvents').mockReturnValue();
  const heartbeat = createHeartbeat('tide');
  const tell = (eventType: string, more: Partial<VideoEvent> = {}) =>
    heartbeat.follow({ eventType, sessionID: 's', videoID: 'tide', ...more });
  const beatsIn = (seconds: number) => {
    report.mockClear();
    // The phone's timers stand still while a film has the whole screen; it tells its time all the same.
    for (let passed = 0; passed < seconds; passed += 0.5) {
      jest.setSystemTime(Date.now() + 500);
      tell('Time');
    }
    return report.mock.calls.length;
  };

  tell('StartPlay', { live: true });
  tell('Play');
  tell('Play');
  expect(beatsIn(35)).toBe(3);
  expect(report).toHaveBeenLastCalledWith('PlayerV2', 'PlayingLive', {
    ga: 's/tide',
    piwik: { sessionID: 's', videoID: 'tide', ts: 30_000, appVer: expect.any(String) },
  });
  tell('Pause');
  expect(beatsIn(60)).toBe(0);
  tell('Play');
  expect(beatsIn(29)).toBe(2);
  expect(send).not.toHaveBeenCalled();
  expect(beatsIn(1)).toBe(1);
  expect(send).toHaveBeenCalledTimes(1);
  tell('StartPlay', { live: false });
  expect(beatsIn(60)).toBe(0);
});

test('a jump in time is a seek, once for each finger; waiting and playing fast are none', () => {
  let now = 0;
  const seeks: string[] = [];
  const pass = createSeekDetector(
    (from, to) => seeks.push(`${from}-${to}`),
    () => now,
  );
  const times = (...all: number[]) => {
    for (const time of all) {
      pass(time);
      now += 500;
    }
  };
  times(0, 0.5, 1.5, 2.5, 2.5, 2.5, 3);
  expect(seeks).toEqual([]);
  times(20, 40, 60, 60.5);
  times(5, 5);
  expect(seeks).toEqual(['3-60', '60.5-5']);
});
