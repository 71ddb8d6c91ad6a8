import { useState } from 'react';
import { Box } from '../box';
import { Option } from './Option';
import { type OptionItem, selectionAfter, stateOf } from './selection';

export interface OptionListProps {
  options: readonly OptionItem[];
  selected: readonly string[];
  onChange: (selected: string[]) => void;
  allowMultiple?: boolean;
}

/** Options to choose from. Groups open in place. */
export function OptionList({
  options,
  selected,
  onChange,
  allowMultiple = false,
}: OptionListProps) {
  const [opened, setOpened] = useState<string>();
  return options.map((option) => {
    const { value, label, caption, disabled, options: members } = option;
    const state = stateOf(option, selected);
    return (
      <Box key={value}>
        <Option
          value={value}
          label={label}
          caption={caption}
          disabled={disabled}
          selected={state === true}
          visualSelectionState={state}
          allowMultiple={allowMultiple}
          onPress={() => onChange(selectionAfter(option, selected, allowMultiple))}
          showChevron={!!members}
          onChevronPress={() => setOpened(opened === value ? undefined : value)}
        />
        {members && opened === value && (
          <Box paddingStart="600">
            <OptionList
              options={members}
              selected={selected}
              onChange={onChange}
              allowMultiple={allowMultiple}
            />
          </Box>
        )}
      </Box>
    );
  });
}
