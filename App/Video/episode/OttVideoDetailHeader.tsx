/*
 * Shows the top of an episode's screen: an optional sponsor badge, the title, a byline and the
 * dates. The programme code decides whether the byline names the host or the authors. Dates that
 * the server left out are dropped, and the whole row with the clock disappears if none is left.
 */
import { Image, Text, View } from 'react-native';
import { testProps } from '@/Components/testProps';
import { utcToLocalDateTime } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { SponsorBadges } from '@/Lists';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { Episode } from './Episode';

/** The codes of programmes whose episodes show the host in the header instead of the authors. */
const programmesWithHost = ['vantrels', 'dorrins'];

/** Title, host or authors, and dates of an episode. */
export function OttVideoDetailHeader({ episode, code }: { episode: Episode; code: string }) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { title, host, authors, publishTime, lastmodifyTime, isSponsored } = episode;
  // Takes the later of the two times, so an episode is never shown as updated before it was
  // published: modified 90 and published 100 give 100. The result is 0 if both are null.
  const updated = Math.max(lastmodifyTime ?? 0, publishTime ?? 0);
  // Called even if `updated` is 0, because hooks must run in the same order on each render.
  const age = useTimeAgo(updated, 'dateFormatWithHour');
  // A null or 0 time short-circuits to itself, and the filter removes it. With only a publish
  // time, both entries appear, as `updated` then equals it. The label in the second entry also
  // keeps the two texts, which serve as React keys, apart.
  const times = [
    publishTime && utcToLocalDateTime(publishTime, t('dateFormatWithHour')),
    updated && `${t('lastmodifyTime')} : ${age}`,
  ].filter(Boolean);
  return (
    <View style={style.box}>
      {isSponsored && (
        <View style={style.badge}>
          <SponsorBadges.SponsorImage />
        </View>
      )}
      <Text allowFontScaling={false} style={style.title} {...testProps('videoDetail-title-text')}>
        {title}
      </Text>
      <Text allowFontScaling={false} style={style.byline}>
        {programmesWithHost.includes(code)
          ? `${t('host')}：${host}`
          : `${t('author')}：${authors.map(({ publishName }) => publishName).join(' , ')}`}
      </Text>
      {times.length > 0 && (
        <View style={style.times}>
          <Image source={Images.icoTime} style={style.clock} />
          {times.map((time) => (
            <Text key={time} allowFontScaling={false} style={style.time}>
              {time}
            </Text>
          ))}
        </View>
      )}
      <View style={style.line} />
    </View>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  box: { marginHorizontal: 15, marginBottom: 20, paddingTop: 15 },
  badge: { alignItems: 'flex-start', marginBottom: 8 },
  title: { ...style.h1, marginBottom: 8 },
  byline: { ...CommonStyles.meta1, marginBottom: 8 },
  times: { flexDirection: 'row', flexWrap: 'wrap', marginBottom: 16 },
  clock: { width: 16, height: 16, marginTop: 2, marginRight: 6 },
  time: { ...CommonStyles.meta1, marginTop: 2, marginRight: 20 },
  line: { height: 1, backgroundColor: colors.divider },
}));
