import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { features } from '@/Shell/features';
import { createAppStore } from '@/Store/createAppStore';
import { PromptMessage } from './PromptMessage';
import { PromptMessageManager } from './PromptMessageManager';

// Slides take their time here, as on a phone.
jest.mock('@/Platform/nativeDriver', () => jest.requireActual('@/Platform/nativeDriver.web'));
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
