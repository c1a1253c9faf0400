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
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { sampleMedia } from '@/Components/Images/sampleMedia';
import { testProps } from '@/Components/testProps';
import { Colors } from '@/Themes/Colors';
import { lightColors } from '@/Themes/palettes';

const scenes = ['sea', 'mountain', 'forest', 'skyline', 'farm', 'museum'];
const pictureOf = (scene: string) => getSizedImageUrl(sampleMedia(scene), 'small') ?? '';

const entrances = (count: number) => ({
  items: scenes.slice(0, count).map((title, at) => ({
    id: at + 1,
    title,
    image: pictureOf(title),
    isPinned: true,
  })),
});

/** The site's answer to everything: so many entrances of each kind, and so many cards. */
function play(count: number) {
  const cards = scenes.slice(0, count).map((title, at) => ({
    id: at + 1,
    title: `${title} ${title} ${title} ${title} ${title} ${title}`,
    description: at % 2 ? '' : `${title}, as it is. `.repeat(12),
    image: at === 1 ? '' : pictureOf(title),
    serviceName: 'Places',
    serviceColor: lightColors.indicator,
    buttonText: at % 2 ? '' : 'Go there',
  }));
  const data = {
    'zabro:main:promotion_entrance': entrances(count),
    'zabro:main:service_entrance': entrances(count),
    serviceName: `${count} places`,
    destinations: cards,
  };
  const testResp = { ok: true, data: { data } } as const;
  ZabroAppWidgetManager.init({ appVersion: '10000', bucketId: '', env: 'testcase', testResp });
  HomePageEntranceManager.requestEntrances();
}

function Widgets() {
  const cards = useRef<ComponentRef<typeof Kovaline>>(null);
  const [events, setEvents] = useState<readonly string[]>([]);
  const note = ({ payload }: { payload: object }, action: string) =>
    setEvents((before) => [...before, `${action}:${Reflect.get(payload, 'item_id')}`]);
  const show = (count: number) => {
    play(count);
    cards.current?.updateWidget('other');
  };
  useEffect(() => play(6), []);
  return (
    <>
      <View style={styles.row}>
        {[1, 3, 6].map((count) => (
          <Button key={count} label={`${count}`} onPress={() => show(count)}>
            <Text style={styles.text}>{count}</Text>
          </Button>
        ))}
      </View>
      <ServiceEntranceWidget onTrackerEvent={(event) => note(event, event.e_a)} />
      <PromotionEntranceWidget isOnScreen onTrackerEvent={(event) => note(event, event.e_a)} />
      {[cards, undefined].map((ref) => (
        <View key={String(!ref)} style={styles.cards}>
          <Kovaline
            ref={ref}
            sourceId="places"
            sourceType="list"
            isCurrentListItem
            isCurrentScreen
            onWidgetPressed={() => {}}
            trackerEvent={(event) => note(event, event.action)}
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

export const widgets = { 'so many entrances and cards': <Widgets /> };
