import { useIsFocused } from '@react-navigation/native';
import { Component, type ReactNode } from 'react';
import { Text } from 'react-native';
import { t } from '@/I18n/translator';
import { hideSplashScreen } from '@/Platform/Display/splashScreen';
import { logError } from '@/Platform/log';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { Button } from './Button';
import { InertView } from './InertView';

type Props = { isFocused?: boolean; children: ReactNode };

/** An error while something is drawn ends here, with a way to try again, and not in a white app. */
export class ErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    logError('drawing a screen', error);
    // At a start the phone's launch screen still lies over everything.
    hideSplashScreen();
  }

  override componentDidUpdate({ isFocused }: Props) {
    // Whoever comes back finds the screen as if it were new.
    if (this.state.hasFailed && this.props.isFocused && !isFocused) this.tryAgain();
  }

  tryAgain = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? <Failure onPress={this.tryAgain} /> : this.props.children;
  }
}

/** Stands around every screen of the navigators: `screenLayout={errorBoundaryLayout}`. */
export const errorBoundaryLayout = ({ children }: { children: ReactNode }) => (
  <ScreenBoundary>{children}</ScreenBoundary>
);

function ScreenBoundary({ children }: { children: ReactNode }) {
  const isSeen = useIsFocused();
  return (
    // Below an open sheet nothing is to be read aloud, or reached with the keyboard.
    <InertView isInert={!isSeen} style={screenStyle}>
      <ErrorBoundary isFocused={isSeen}>{children}</ErrorBoundary>
    </InertView>
  );
}

const screenStyle = { flex: 1 } as const;

function Failure({ onPress }: { onPress: () => void }) {
  const style = useThemeStyle(styles);
  const text = t('errorHappenRetry');
  return (
    <Button label={text} style={style.page} onPress={onPress}>
      <Text style={style.text}>{text}</Text>
    </Button>
  );
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background,
  },
  text: style.p1,
}));
