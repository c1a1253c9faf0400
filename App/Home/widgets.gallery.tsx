/*
 * Shows the entrance widgets and the cards of `kovaline` in the gallery, fed with made-up
 * responses instead of a server. The buttons choose 1, 3 or 6 items: the mock response is replaced
 * first, then the widgets are asked to load again. Tracker events of every widget end up in one
 * list, which is printed below them as text under the `widgetEvents` test ID.
 */
import {
  HomePageEntranceManager,
  Kovaline,
  PromotionEntranceWidget,
  ServiceEntranceWidget,
  ZabroAppWidgetManager,
} from 'kovaline';
import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { createSampleMedia } from '@/Components/Images/createSampleMedia';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { testProps } from '@/Components/testProps';
import { Colors } from '@/Themes/Colors';
import { lightColors } from '@/Themes/palettes';

/**
 * Six entries are the upper limit for `count`, because the samples are slices of this list. A
 * larger count would still give six.
 */
const scenes = ['sea', 'mountain', 'forest', 'skyline', 'farm', 'museum'];
const getSampleImageUrl = (scene: string) =>
  getSizedImageUrl(createSampleMedia(scene), 'small') ?? '';

const createSampleLinks = (count: number) => ({
  items: scenes.slice(0, count).map((title, index) => ({
    id: index + 1,
    title,
    image: getSampleImageUrl(title),
    isPinned: true,
  })),
});

/** Mocks the responses of all widgets. `count` is the number of cards or links in each widget. */
function mockWidgetResponses(count: number) {
  // Varies the cards to cover long and missing content. With a count of 3, cards 1 and 3 have a
  // long description and a button text, while card 2 has neither and no image either. A count of 1
  // leaves just a full card.
  const cards = scenes.slice(0, count).map((title, index) => ({
    id: index + 1,
    title: `${title} ${title} ${title} ${title} ${title} ${title}`,
    description: index % 2 ? '' : `${title}, as it is. `.repeat(12),
    image: index === 1 ? '' : getSampleImageUrl(title),
    serviceName: 'Places',
    serviceColor: lightColors.indicator,
    buttonText: index % 2 ? '' : 'Go there',
  }));
  // One object serves all widgets: the two entrance widgets have a key each, and the cards use
  // `destinations` and `serviceName`.
  const data = {
    'zabro:main:promotion_entrance': createSampleLinks(count),
    'zabro:main:service_entrance': createSampleLinks(count),
    serviceName: `${count} places`,
    destinations: cards,
  };
  const testResp = { ok: true, data: { data } } as const;
  // Has to come before `requestEntrances`, so that the request meets the new response.
  ZabroAppWidgetManager.init({ appVersion: '10000', bucketId: '', env: 'testcase', testResp });
  HomePageEntranceManager.requestEntrances();
}

function WidgetsDemo() {
  const cardsRef = useRef<ComponentRef<typeof Kovaline>>(null);
  const [events, setEvents] = useState<readonly string[]>([]);
  // `payload` is typed as a plain object, hence `Reflect.get`. An event without `item_id` is
  // logged as `action:undefined`. The updater form keeps events that arrive before the next
  // render.
  const logEvent = ({ payload }: { payload: object }, action: string) =>
    setEvents((before) => [...before, `${action}:${Reflect.get(payload, 'item_id')}`]);
  const show = (count: number) => {
    mockWidgetResponses(count);
    // Reaches just the first `Kovaline`, the one that holds the ref. Before it is mounted, the
    // call is skipped.
    cardsRef.current?.updateWidget('other');
  };
  useEffect(() => mockWidgetResponses(6), []);
  // The two `Kovaline` instances differ only in the ref. Their keys are "false" for the one with a
  // ref and "true" for the one without.
  return (
    <>
      <View style={styles.row}>
        {[1, 3, 6].map((count) => (
          <Button key={count} label={`${count}`} onPress={() => show(count)}>
            <Text style={styles.text}>{count}</Text>
          </Button>
        ))}
      </View>
      <ServiceEntranceWidget onTrackerEvent={(event) => logEvent(event, event.e_a)} />
      <PromotionEntranceWidget isOnScreen onTrackerEvent={(event) => logEvent(event, event.e_a)} />
      {[cardsRef, undefined].map((ref) => (
        <View key={String(!ref)} style={styles.cards}>
          <Kovaline
            ref={ref}
            sourceId="places"
            sourceType="list"
            isCurrentListItem
            isCurrentScreen
            onWidgetPressed={() => {}}
            trackerEvent={(event) => logEvent(event, event.action)}
          />
        </View>
      ))}
      <Text style={styles.text} {...testProps('widgetEvents')}>
        {events.join(' ')}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-around' },
  cards: { height: 400 },
  text: { padding: 12, color: Colors.grey400 },
});

export const widgets = { 'entrances and cards': <WidgetsDemo /> };
