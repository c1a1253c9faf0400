/*
 * Renders a ranking card with one article and checks the color of its rank number, which is white
 * only if the color name has an entry in `badgeColors`. "rankNews-5" and the empty name have none,
 * so the number keeps its normal color.
 */
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { Navigation } from '@/Navigation/NavigationRedux';
import { createAppStore } from '@/Store/createAppStore';
import { Colors } from '@/Themes/Colors';
import { HotSpotRankingCard } from './HotSpotRankingCard';

test.each([
  ['rankNews-1', true],
  ['rankNews-5', false],
  ['', false],
])('with the color name "%s", white numbers: %s', async (indexColor, isWhite) => {
  const data = [{ id: '1', data: { title: '灯塔' } }];
  await render(
    <Provider store={createAppStore({ slices: [Navigation], sagas: [] })}>
      <HotSpotRankingCard
        {...{ title: '', data, indexColor }}
        isExpanded={false}
        onExpandPress={() => {}}
      />
    </Provider>,
  );
  // The style is an array in which later entries win, so it has to be flattened to get the
  // effective color.
  const { color } = StyleSheet.flatten(screen.getByText('1').props.style);
  expect(color === Colors.white).toBe(isWhite);
});
