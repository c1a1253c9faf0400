import { NormalImageListItem } from '@/Lists';
import { ImpressionTracker } from './ImpressionTracker';
import type { RelatedEpisodesProps } from './relatedEpisodesProps';

/** The related episodes of a news programme, in the layout of an article list. */
export const RelatedNewsEpisodes = ({ items, onImpression, onPress }: RelatedEpisodesProps) =>
  items.map((item, at) => (
    <ImpressionTracker key={`card ${String(at)}`} item={item} onImpression={onImpression}>
      <NormalImageListItem
        title={item.title}
        imageUri={item.cover}
        video={{ duration: item.duration }}
        footer={{ mainCategory: item.category, publishTime: item.publish_start_date }}
        listIndex={at}
        testIdScreenName="videoDetail"
        hasSeparator={at < items.length - 1}
        onPressItem={(target) => onPress(item, `NormalImage_${target}`)}
      />
    </ImpressionTracker>
  ));
