import {
  Box,
  Glint,
  Icon,
  LoadingIndicator,
  ProgressBar,
  Skeleton,
  Spinner,
  SpinnerContainer,
  Text,
} from '@ledgora/design-kit';
import { Sample } from '../Sample';

export function FeedbackSection() {
  return (
    <Box gap="600">
      <Sample name="spinners">
        <Box flexDirection="row" gap="600" alignItems="center">
          <Spinner />
          <Spinner size={20} color="text-secondary" />
          <SpinnerContainer />
          <Box width={110} height={110} backgroundColor="surface-sunken" borderRadius="rounded-md">
            <LoadingIndicator state="blocking" />
          </Box>
        </Box>
      </Sample>
      <Sample name="progress" gap="400">
        <ProgressBar label="Uploading front of check" progress={0.35} />
        <ProgressBar progress={0.8} color="bg-fill-success" animated />
        <ProgressBar type="indeterminate" rounded={false} />
      </Sample>
      <Sample name="skeletons" gap="600">
        <Skeleton>
          <Skeleton.List numberOfItems={3} />
        </Skeleton>
        <Skeleton>
          <Skeleton.ListItem />
        </Skeleton>
        <Glint contentOpacity={0} backgroundColor="border">
          <Box flexDirection="row" alignItems="center" gap="300">
            <Icon type="bank" />
            <Text variant="body+">A text and an icon</Text>
          </Box>
        </Glint>
      </Sample>
      <Sample name="light over content, and in a shape">
        <Glint glintInnerStrength={0.8}>
          <Offer />
        </Glint>
        <Glint
          contentOpacity={0.6}
          glintWidth={80}
          glintMask={
            <Box
              width={24}
              height={120}
              backgroundColor="bg"
              style={{ transform: [{ rotate: '20deg' }] }}
            />
          }
        >
          <Offer />
        </Glint>
      </Sample>
    </Box>
  );
}

const Offer = () => (
  <Box backgroundColor="surface-highlight" borderRadius="rounded-sm" padding="400">
    <Text variant="body+" color="text-inverse">
      Earn more on every dollar
    </Text>
  </Box>
);
FeedbackSection.title = 'Feedback';
