/*
 * Draws the category, the title and a line that tells how far away the start or the end of the
 * event is. `getEventPhase` compares the times that came with the event and returns a translation
 * key with a relative time, which the component then translates. The phase is judged by the
 * server's time, not by the device's clock.
 */
import { Image, Text, View } from 'react-native';
import { distanceBetweenTimes } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { Colors } from '@/Themes/Colors';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { LiveEvent } from './LiveEvent';

/** Category, title and time of an event. */
export function LiveEventInfo({ liveEvent }: { liveEvent: LiveEvent }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { mainCategory, title } = liveEvent;
  // The time is empty if it can't be told. The phase is then not translated, and only the clock
  // icon is left in the row.
  const [phase, time] = getEventPhase(liveEvent);
  return (
    <View style={style.box}>
      <View style={style.chip}>
        <Text allowFontScaling={false} style={style.category}>
          {mainCategory}
        </Text>
      </View>
      <Text allowFontScaling={false} style={style.title}>
        {title}
      </Text>
      <View style={style.row}>
        <Image source={Images.icoTime} style={style.clock} />
        <Text allowFontScaling={false} style={style.time}>
          {time && t(phase, { time })}
        </Text>
      </View>
      <View style={style.line} />
    </View>
  );
}

type Times = Pick<LiveEvent, 'serverTime' | 'startTime' | 'endTime'>;

/** Returns the translation key and the relative time for an upcoming, live or past event. */
export function getEventPhase({ serverTime, startTime, endTime }: Times) {
  // Unknown times are 0.
  const isKnown = [serverTime, startTime, endTime].every((time) => time > 0);
  // One unknown time blanks the text for every phase, even if the other two would be enough. With
  // a start of 0, an end of 4 h and a server time of 9 h, the event has ended, but the distance is
  // empty.
  const distance = (time: number) => (isKnown ? distanceBetweenTimes(time, serverTime) : '');
  // The comparison is strict, so an event whose start equals the server time has already started.
  if (serverTime < startTime) return ['liveEventWillStart', distance(startTime)] as const;
  // This line relies on the check above: the start has passed here. The distance is measured from
  // the start, not to the end.
  if (serverTime < endTime) return ['liveEventStarted', distance(startTime)] as const;
  // An event is over at the very second of its end. If all three times are 0, both comparisons
  // fail, and the result is this key with an empty distance.
  return ['liveEventEnded', distance(endTime)] as const;
}

const styles = StyleFactory.createStyle(({ colors, getValue }) => ({
  box: { marginTop: 15, marginHorizontal: 15, marginBottom: 20 },
  chip: {
    alignSelf: 'flex-start',
    height: 28,
    marginBottom: 8,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: getValue({ light: Colors.bgGrey, dark: colors.foreground2 }),
  },
  category: { ...CommonStyles.btn05ArticleChannel, color: colors.secondaryText },
  title: {
    ...CommonStyles.header03ArticleTitle,
    marginBottom: 10,
    color: colors.primaryText,
  },
  row: { flexDirection: 'row', alignItems: 'center', marginBottom: 20 },
  clock: { width: 12, height: 12, marginRight: 6 },
  time: { ...CommonStyles.display13ArticleTime, color: colors.secondaryText },
  line: { height: 1, backgroundColor: colors.divider },
}));
