/*
 * Wraps the general share button with an issue's web link and a themed icon. The detail screen
 * passes onPress to track the share; the screens for a single block leave it out.
 */
import { getIssueUrlById } from '@/Backend/webUrls';
import { ShareButton } from '@/Components/Share/ShareButton';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { ThemedTintImage } from '@/Themes/ThemedImage';

type Props = {
  issueId: string | number;
  /**
   * Goes into the link together with the ID. Callers may omit it.
   */
  webHost?: string;
  message?: string;
  /** Called before the share sheet opens. */
  onPress?: () => void;
};

/** The share button in the header of an issue. */
export const IssueShareButton = ({ issueId, webHost, message, onPress }: Props) => (
  <ShareButton
    url={getIssueUrlById(issueId, webHost)}
    message={message}
    fireTracker={onPress}
    image={
      <ThemedTintImage
        source={Images.icoShare}
        tintColorMapping={({ colors }) => colors.primaryText}
      />
    }
    style={{ padding: Metrics.spaceHorizontal }}
  />
);
