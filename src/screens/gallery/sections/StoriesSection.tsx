import { Badge, Box, Story, StorybookContainer, StorySection } from '@ledgora/design-kit';
import { Sample } from '../Sample';

const badges = [
  <Badge key="paid" type="success" text="Paid" />,
  <Badge key="due" type="warning" text="Due" />,
];

export const StoriesSection = () => (
  <Box gap="600">
    <Sample name="a page on one component">
      <Box height={320}>
        <Story title="Badge" description="A short word on the state of something.">
          <StorySection title="With a ground" childWrapperProps={{ paddingHorizontal: '400' }}>
            {badges}
          </StorySection>
          <StorySection childWrapperProps={{ paddingHorizontal: '400', paddingVertical: '050' }}>
            <Badge type="neutral" text="Without a title" emphasis="low" />
          </StorySection>
        </Story>
      </Box>
    </Sample>
    <Sample name="components below each other">
      <Box height={100}>
        <StorybookContainer marginTop="0" childWrapperProps={{ paddingVertical: '100' }}>
          {badges}
        </StorybookContainer>
      </Box>
    </Sample>
  </Box>
);
StoriesSection.title = 'Stories';
