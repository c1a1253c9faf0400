import type { ReactNode } from 'react';
import {
  Image,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { useTranslate } from '@/I18n/translator';
import type { ShareResult } from '@/Platform/Dialogs/shareSheet';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { Button } from '../Button';
import { Spinner } from '../Loading/Spinner';
import { testProps } from '../testProps';
import { share } from './share';

type Props = {
  url?: string | null;
  title?: string | null;
  /** The shared text. By default the title. */
  message?: string | null;
  footer?: string;
  onShared?: (result: ShareResult) => void;

  /** Category and action of the analytics event. The press is only tracked if both are set. */
  gaCategory?: string;
  gaAction?: string;
  gaMessage?: Parameters<typeof toGaPiwikData>[0];
  /** Called before the share sheet opens. */
  fireTracker?: () => void;
  /** Called instead of sharing and tracking. */
  onPress?: () => void;

  /** `label` or `image` replaces the default icon. */
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  image?: ReactNode;
  /** Style of the button, and of the default icon. */
  style?: StyleProp<ViewStyle & ImageStyle>;
  enabled?: boolean;
  /** Shows a spinner instead of the content. */
  isFetching?: boolean;
  loadingColor?: string;
  testPropsId?: string;
};

export function ShareButton(props: Props) {
  const { label, labelStyle, image, style, enabled = true, isFetching, loadingColor } = props;
  const t = useTranslate();

  const onPress = () => {
    const { url, title, message, footer, gaCategory, gaAction, gaMessage } = props;
    if (gaCategory && gaAction) {
      Tracker.trackEvent(gaCategory, gaAction, gaMessage && toGaPiwikData(gaMessage));
    }
    props.fireTracker?.();
    const content = { url: url ?? '', title: title ?? '', message: message ?? title ?? '', footer };
    void share({ ...content, messageSeparator: '\n' }, props.onShared);
  };

  const content = label ? (
    <Text allowFontScaling={false} style={labelStyle}>
      {label}
    </Text>
  ) : (
    (image ?? <Image source={Images.sharebtn} style={style ?? styles.icon} />)
  );
  return (
    <Button
      label={label ?? t('share')}
      disabled={!enabled}
      onPress={props.onPress ?? onPress}
      style={style ?? styles.container}
      {...(props.testPropsId && testProps(props.testPropsId))}
    >
      {isFetching ? <Spinner color={loadingColor} /> : content}
    </Button>
  );
}

const styles = StyleSheet.create({
  container: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  icon: { width: Metrics.smallIconDimen, height: Metrics.smallIconDimen },
});
