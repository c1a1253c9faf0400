/*
 * Two interactive samples of the pager. The first shows a fixed set of photos, which buttons turn
 * through the pager's ref. The second shows articles whose list can grow, become empty or be
 * replaced while the pager stays mounted. In both, the pager owns the selected page, and the
 * samples only listen to `onChange` to highlight a name or to log the turns.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Themes/Colors';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { lightColors } from '@/Themes/palettes';
import { Button } from '../Button';
import { createSampleMedia } from '../Images/createSampleMedia';
import { getSizedImageUrl } from '../Images/MediaHelpers';
import { RemoteImage } from '../Images/RemoteImage';
import { testProps } from '../testProps';
import { Pager } from './Pager';
import { useAppendOnlyPages } from './useAppendOnlyPages';
import type { PagerHandle } from './usePagerState';

const scenes = ['sea', 'mountain', 'forest', 'skyline', 'farm'];

/**
 * Defined outside the component, so the pager gets the same function on each render.
 */
const renderScene = (page: number) => (
  <RemoteImage
    source={{ uri: getSizedImageUrl(createSampleMedia(scenes[page] ?? ''), 'large') }}
    style={StyleSheet.absoluteFill}
  />
);

function ScenePager() {
  const pager = useRef<PagerHandle>(null);
  // A copy of the pager's page that only highlights a button. Setting it turns nothing; that takes
  // `goTo`.
  const [page, setPage] = useState(0);
  return (
    <>
      <View style={styles.frame}>
        <Pager
          ref={pager}
          count={scenes.length}
          offscreenPageLimit={1}
          renderPage={renderScene}
          onChange={setPage}
        />
      </View>
      <View style={styles.buttons}>
        {scenes.map((scene, at) => (
          <Button key={scene} label={scene} onPress={() => pager.current?.goTo(at)}>
            <Text style={[styles.label, at === page && styles.selected]}>{scene}</Text>
          </Button>
        ))}
      </View>
    </>
  );
}

/** Returns the ids of five articles, starting with `first`. */
const createArticleIds = (first: number) => Array.from({ length: 5 }, (_, at) => `${first + at}`);

function Articles() {
  const [list, setList] = useState(createArticleIds(1));
  // The count, the keys, the texts and the log below all read from `pages` and not from `list`, so
  // that an index means the same article everywhere.
  const pages = useAppendOnlyPages(list, String);
  const [isLocked, setIsLocked] = useState(false);
  // One entry per reported turn, such as `2→3` when the reader goes from article 2 to article 3.
  const [changes, setChanges] = useState<readonly string[]>([]);
  // The keys are the button texts, in display order. The highlight below looks for `Lock` by this
  // name, so the two have to match.
  const buttons = {
    Lock: () => setIsLocked(!isLocked),
    // Numbers the new articles by the length of the list, not by its last id: 1 to 5 are followed
    // by 6 to 10, and so are 101 to 105.
    More: () => setList([...list, ...createArticleIds(list.length + 1)]),
    Emptied: () => setList([]),
    'Loaded anew': () => setList(createArticleIds(101)),
  };
  return (
    <>
      <View style={styles.frame}>
        <Pager
          count={pages.length}
          getPageKey={(page) => pages[page] ?? ''}
          initialPage={1}
          offscreenPageLimit={1}
          scrollEnabled={!isLocked}
          renderPage={(page) => <Text style={styles.article}>{pages[page]}</Text>}
          onChange={(page, previous) =>
            setChanges([...changes, `${pages[previous]}→${pages[page]}`])
          }
        />
      </View>
      <View style={styles.buttons}>
        {Object.entries(buttons).map(([label, onPress]) => (
          <Button key={label} label={label} onPress={onPress}>
            <Text style={[styles.label, label === 'Lock' && isLocked && styles.selected]}>
              {label}
            </Text>
          </Button>
        ))}
      </View>
      <Text style={styles.label} {...testProps('turns')}>
        {changes.join(' ')}
      </Text>
    </>
  );
}

/**
 * The photos are absolutely positioned and Android's pager only has `flex: 1`, so `frame` has to
 * supply the height.
 */
const styles = StyleSheet.create({
  frame: { height: 240 },
  buttons: { flexDirection: 'row', justifyContent: 'space-around', padding: 12 },
  label: { ...getTypefaceStyle('PingFangSC-Regular'), fontSize: 16, color: Colors.grey400 },
  selected: { color: lightColors.indicator },
  article: { flex: 1, padding: 60, fontSize: 72, textAlign: 'center', color: Colors.grey400 },
});

export const pager = {
  'photos: swipe or press a name': <ScenePager />,
  'articles: three pages are rendered, changes are reported at the end of a swipe, pages stay when the list changes':
    <Articles />,
};
