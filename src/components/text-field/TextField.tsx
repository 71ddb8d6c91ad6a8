import { Box, Text } from '@ledgora/design-kit';
import { FieldFrame, FieldInput } from './FieldFrame';
import { type TextFieldProps, useTextFieldState } from './useTextFieldState';

const MIN_HEIGHT = 44;

/** A text field below its label. In the kit's `TextField` the label is inside. */
export function TextField({
  hideLabel = false,
  ...props
}: TextFieldProps & { hideLabel?: boolean }) {
  const field = useTextFieldState(props);
  return (
    <Box testID={field.testID} gap="100">
      {!hideLabel && (
        <Text
          aria-hidden
          variant="bodySmall+"
          color={field.hasError ? 'text-critical' : 'text'}
          paddingHorizontal="400"
        >
          {field.label}
        </Text>
      )}
      <FieldFrame field={field} minHeight={MIN_HEIGHT}>
        {field.leftIcon}
        {field.leftContent}
        <FieldInput field={field} />
        {field.rightContent}
      </FieldFrame>
      {field.descriptionContent}
    </Box>
  );
}
