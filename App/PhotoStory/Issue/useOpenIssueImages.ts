import { useCallback } from 'react';
import type { Media } from '@/Components/Images/MediaHelpers';
import { useNavigation } from '@/Navigation/useNavigation';

/** Returns a function that opens images full screen, beginning with the tapped one. */
export function useOpenIssueImages() {
  const { navigate } = useNavigation();
  return useCallback(
    (medias: readonly Media[], { media_id }: Media) => {
      if (media_id) navigate('PhotoStoryForIssue', { medias, mediaId: media_id });
    },
    [navigate],
  );
}
