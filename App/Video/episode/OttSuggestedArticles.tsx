import { NormalImageListItem } from '@/Lists';
import { Reachable } from './Reachable';
import type { RelatedEpisodesProps } from './relatedEpisodes';

/** The episodes of a news programme look like articles. */
export const OttSuggestedArticles = ({ items, onReach, onPress }: RelatedEpisodesProps) =>
  items.map((item, at) => (
    <Reachable key={`card ${String(at)}`} onReach={() => onReach(item)}>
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
    </Reachable>
  ));
