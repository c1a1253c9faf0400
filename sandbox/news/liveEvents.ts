/*
 * Defines sample live events relative to the present and converts them to the app's response. As
 * the times are calculated anew in each call, an event stays current, future or past however long
 * the sandbox runs.
 */
import type { Scene } from '../story.ts';

type LiveEvent = {
  /**
   * Identifies the event in its share link, and names its still image and its video as
   * `live-<code>`.
   */
  code: string;
  title: string;
  category: string;
  description: string;
  scene: Scene;
  /** In minutes from now. Negative if the event has started. */
  starts: number;
  /**
   * In minutes from now, like `starts`, and later than it. Negative if the event is over.
   */
  ends: number;
};

/** One current, one future and one past event. */
export const liveEvents: LiveEvent[] = [
  {
    code: 'harbour',
    title: '直播｜从日落到亮灯：海湾今晚的三小时',
    category: '城市',
    description:
      '<p>镜头架在旧船厂的屋顶，正对灯塔。</p><p><b>19:40</b> 末班渡轮离港，<b>20:15</b> 灯塔亮灯。</p><p>步道介绍见{website}/article/64001，摄影小组的<a href="{website}/pages/advertise">报名页</a>今晚开放，不到现场的可以先读<a href="zabro://article?id=64002">这一篇</a>。</p>',
    scene: 'sea',
    starts: -42,
    ends: 138,
  },
  {
    code: 'final',
    title: '直播预告｜县城联赛总决赛：菜市场联队迎战中学教师队',
    category: '体育',
    description: '<p>开球前半小时，我们先去更衣室看看两位门将的手套。</p>',
    scene: 'stadium',
    starts: 95,
    ends: 215,
  },
  {
    code: 'lanterns',
    title: '直播回顾｜灯亮之前：扎灯人的最后一晚',
    category: '文化',
    description: '<p>直播已经结束，精选片段稍后上线。</p>',
    scene: 'festival',
    starts: -1500,
    ends: -1380,
  },
];

export function toLiveEventResponse({ code, scene, starts, ends, ...event }: LiveEvent) {
  // In seconds, hence the offsets in minutes are multiplied by 60 below.
  const now = Math.floor(Date.now() / 1000);
  const still = `{sandbox}/media/${scene}/live-${code}.webp?v=w1280r16_9`;
  // "harbour" runs from -42 to 138 and gets a video block. "final" hasn't started and "lanterns"
  // has ended, so both get a still image with the title as its caption.
  const isRunning = starts < 0 && ends > 0;
  return {
    liveEventId: code,
    mainCategory: event.category,
    title: event.title,
    shareLink: `{website}/liveevent/${code}`,
    description: event.description,
    loginMessage: '登录后即可观看本场直播',
    serverTime: now,
    startTime: now + starts * 60,
    endTime: now + ends * 60,
    block: {
      type: isRunning ? 'self_host_video' : 'image',
      image: { path: still },
      video: { videoId: `live-${code}`, thumbnail: still },
      caption: isRunning ? '' : event.title,
    },
  };
}
