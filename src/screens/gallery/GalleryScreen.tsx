import {
  Box,
  createScreenshotTest,
  Divider,
  FocusedSheetProvider,
  installProbato,
  ProbatoRegistry,
  SafeAreaView,
  Text,
} from '@ledgora/design-kit';
import { ScrollView } from 'react-native';
import type { ScreenProps } from '#core/navigation';
import { sections } from './sections.generated';

/** Every component in each of its states: `gallery?section=Buttons` shows one section alone. */
function Gallery({ route }: ScreenProps<'Gallery'>) {
  const asked = route.params?.section;
  const shown = sections.filter(({ title }) => !asked || title === asked);
  return (
    <SafeAreaView>
      <FocusedSheetProvider>
        <ScrollView>
          <Box backgroundColor="surface-base" padding="400" gap="800">
            {shown.map((Section) => (
              <Box key={Section.title} gap="400">
                <Text variant="titleLarge+" accessibilityRole="header">
                  {Section.title}
                </Text>
                <Divider />
                <Section />
              </Box>
            ))}
          </Box>
        </ScrollView>
      </FocusedSheetProvider>
    </SafeAreaView>
  );
}

/** For the screenshot tests: one picture of each section. */
const Pictures = installProbato({
  screenshotTestLoaderProvider: () => () => {
    ProbatoRegistry.reset();
    for (const Section of sections)
      ProbatoRegistry.add(
        'Gallery',
        createScreenshotTest(Section.title, () => (
          <Box backgroundColor="surface-base" padding="400">
            <Section />
          </Box>
        )),
      );
  },
  appWrapper: FocusedSheetProvider,
});

export const GalleryScreen = Pictures ?? Gallery;
