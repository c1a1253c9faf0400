import type { ReactNode } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { Images } from '@/Themes/Images';
import { typeface } from '@/Themes/typeface';
import { messageRuns } from './messageRuns';
import type { NotificationData } from './NotificationItem';

/** The message with its values in bold; null when there is nothing to show. */
export function transformMessage(message?: string, data?: NotificationData): ReactNode {
  const runs = messageRuns(message, data);
  if (runs.length === 0) return null;
  let end = 0;
  return runs.map(({ text, isBold }) => {
    end += text.length;
    return isBold ? (
      <Text key={end} style={styles.bold}>
        {text}
      </Text>
    ) : (
      text
    );
  });
}

type NonScalingText = {
  text: ReactNode;
  textStyle?: TextProps['style'];
  ellipsize?: TextProps['ellipsizeMode'];
  lineSize?: number;
};

/** A text that the system's font size leaves alone. Without a text nothing is drawn. */
export const nonScalingText = ({
  text,
  textStyle,
  ellipsize = 'tail',
  lineSize = 2,
}: NonScalingText) =>
  text ? (
    <Text
      allowFontScaling={false}
      ellipsizeMode={ellipsize}
      numberOfLines={lineSize}
      style={textStyle}
    >
      {text}
    </Text>
  ) : null;

const icons = new Map(Object.entries(Images.icoNotificationType));

export const imageFromIconType = (type?: string) =>
  icons.get(type ?? '') ?? Images.icoNotificationType.general;

type Target = { targetTabLabel?: string; tabs: readonly { label: string }[] };

/** -1 when no tab is named so. */
export const targetTabIndex = ({ targetTabLabel, tabs }: Target): number =>
  targetTabLabel ? tabs.findIndex(({ label }) => label === targetTabLabel) : -1;

const styles = StyleSheet.create({ bold: typeface('PingFangSC-Semibold') });
