import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView } from 'react-native';
import { Button } from '@/Components/Button';
import { back, navigate } from '@/Navigation/actions';
import { useIsPageSeen } from '@/Navigation/useIsPageSeen';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch } from '@/Store/hooks';
import { ArticleHeader } from './ArticleHeader';
import { ArticleMainImage } from './ArticleMainImage';
import type { KnownArticle } from './useArticle';

type Props = {
  story: KnownArticle;
  /** There is no other article to turn to. */
  isAlone: boolean;
};

/**
 * A photo story among articles. It has a screen of its own, which opens when the reader comes to it. Back
 * from there he turns on to the next article, or finds nothing else here and goes on back.
 */
export function StoryPage({ story, isAlone }: Props) {
  const { articleId, title } = story;
  const isSeen = useIsPageSeen();
  const dispatch = useDispatch();
  const { key } = useScreen();
  const [isOpened, setOpened] = useState(false);
  const open = () => {
    dispatch(navigate('PhotoStoryV2', { articleId, ...(isAlone && { isFromDeepLink: true }) }));
  };
  const arrive = useEffectEvent(() => {
    open();
    setOpened(true);
  });
  const comeBack = useEffectEvent(() => {
    if (isAlone) dispatch(back(key));
  });
  useEffect(() => {
    if (!isSeen) return;
    if (isOpened) return comeBack();
    const timer = setTimeout(() => arrive(), 200);
    return () => clearTimeout(timer);
  }, [isSeen, isOpened]);
  return (
    <ScrollView>
      <Button label={title} activeOpacity={1} onPress={open}>
        <ArticleMainImage article={story} />
        <ArticleHeader article={story} />
      </Button>
    </ScrollView>
  );
}
