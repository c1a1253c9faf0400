import { useCallback } from 'react';
import type { Media } from '@/Components/Images/MediaHelpers';
import { useNavigation } from '@/Navigation/useNavigation';

/** Opens pictures over the whole screen, at the one that was tapped. */
export function useOpenIssuePicture() {
  const { navigate } = useNavigation();
  return useCallback(
    (medias: readonly Media[], { media_id }: Media) => {
      if (media_id) navigate('PhotoStoryForIssue', { medias, mediaId: media_id });
    },
    [navigate],
  );
}
