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

/** Catches render errors and shows a retry button instead of a blank app. */
export class ErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    logError('rendering a screen', error);
    // If the error occurs during launch, the splash screen would cover the retry button.
    hideSplashScreen();
  }

  override componentDidUpdate({ isFocused }: Props) {
    // Retry when the user returns to the screen.
    if (this.state.hasFailed && this.props.isFocused && !isFocused) this.retry();
  }

  retry = () => this.setState({ hasFailed: false });

  override render() {
    return this.state.hasFailed ? (
      <FullScreenRetryButton onPress={this.retry} />
    ) : (
      this.props.children
    );
  }
}

/** Wraps every screen of the navigators: `screenLayout={renderErrorBoundary}`. */
export const renderErrorBoundary = ({ children }: { children: ReactNode }) => (
  <ScreenErrorBoundary>{children}</ScreenErrorBoundary>
);

function ScreenErrorBoundary({ children }: { children: ReactNode }) {
  const isFocused = useIsFocused();
  return (
    // Prevents keyboard and screen reader users from reaching a covered screen.
    <InertView isInert={!isFocused} style={screenStyle}>
      <ErrorBoundary isFocused={isFocused}>{children}</ErrorBoundary>
    </InertView>
  );
}

const screenStyle = { flex: 1 } as const;

function FullScreenRetryButton({ onPress }: { onPress: () => void }) {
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
