import {
  AnimatedScrollView,
  Box,
  FocusedSheet,
  HeaderButton,
  LazyScrollView,
  ReanimatedBox,
  Screen,
  ScrollView,
  Text,
} from '@ledgora/design-kit';
import { useState } from 'react';
import {
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { Button } from '#components/button';
import { nothing, Sample } from '../Sample';

const Nothing = () => null;
const days = Array.from({ length: 31 }, (_, day) => day + 1);

const Days = () =>
  days.map((day) => (
    <Text key={day} variant="body-md" padding="300">
      March {day}
    </Text>
  ));

export function ScrollingSection() {
  const [isOpen, setOpen] = useState(false);
  return (
    <Box gap="600">
      <Sample name="with a shadow once it has been scrolled">
        <Box height={180} backgroundColor="bg-surface">
          <ScrollView shadow tabIndex={0}>
            <Days />
          </ScrollView>
        </Box>
      </Sample>
      <Sample name="across">
        <ScrollView horizontal tabIndex={0}>
          <Days />
        </ScrollView>
      </Sample>
      <Followed />
      <Sample name="drawn as it comes near">
        <Box height={180} backgroundColor="bg-surface">
          <LazyScrollView tabIndex={0}>
            {days.slice(0, 20).map((day) => (
              <Nothing key={day} />
            ))}
            {Array.from({ length: 60 }, (_, page) => (
              <Text key={page} variant="body-md" padding="300">
                Page {page + 1}
              </Text>
            ))}
          </LazyScrollView>
        </Box>
      </Sample>
      <Sample name="a page, with the buttons of its header">
        <Box flexDirection="row" justifyContent="space-between">
          <HeaderButton icon="x" text="Back" onPress={nothing} />
          <HeaderButton text="Done" disabled onPress={nothing} />
          <HeaderButton icon="menu" accessibilityLabel="More" onPress={nothing} />
        </Box>
        <Box height={180}>
          <Screen backgroundColor="bg-surface">
            <ScrollView tabIndex={0}>
              <Days />
            </ScrollView>
          </Screen>
        </Box>
      </Sample>
      <Button onPress={() => setOpen(true)}>Choose a day</Button>
      <FocusedSheet visible={isOpen} title="March" onDismiss={() => setOpen(false)}>
        <ScrollView tabIndex={0}>
          <Days />
        </ScrollView>
      </FocusedSheet>
    </Box>
  );
}
ScrollingSection.title = 'Scrolling';

/** A progress bar that follows the scroll position on the UI thread, without rendering. */
function Followed() {
  const progress = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset, contentSize, layoutMeasurement }) => {
    progress.value = contentOffset.y / (contentSize.height - layoutMeasurement.height);
  });
  const width = useAnimatedStyle(() => ({ width: `${100 * progress.value}%` }));
  return (
    <Sample name="followed by an animation">
      <ReanimatedBox height={4} backgroundColor="bg-fill-brand" style={width} />
      <Box height={180} backgroundColor="bg-surface">
        <AnimatedScrollView tabIndex={0} onScroll={onScroll} scrollEventThrottle={16}>
          <Days />
        </AnimatedScrollView>
      </Box>
    </Sample>
  );
}
