import { type SpacingKey, useTheme } from '@ledgora/design-tokens';
import { type ReactElement, useCallback } from 'react';
import {
  type SectionListProps as PlatformProps,
  SectionList as PlatformSectionList,
} from 'react-native';
import { Box } from '../box';
import { AppRefreshControl, Spinner } from '../feedback';
import { Divider } from '../layout/Divider';

export interface SectionListProps<Item, Section>
  extends Partial<
    Pick<
      PlatformProps<Item, Section>,
      | 'sections'
      | 'renderItem'
      | 'renderSectionHeader'
      | 'renderSectionFooter'
      | 'onEndReached'
      | 'refreshing'
    >
  > {
  onRefresh?: () => void;
  renderHeader?: () => ReactElement | null;
  renderFooter?: () => ReactElement | null;
  /** More rows are loading. */
  loadingMore?: boolean;
  showItemDividers?: boolean;
  insetDividersMargin?: SpacingKey;
  showSectionDividers?: boolean;
  enableStickySectionHeaders?: boolean;
}

interface Gap {
  leadingItem?: unknown;
  trailingSection?: unknown;
}
/** The platform has a gap above each section's first row too. */
const SectionDivider = ({ leadingItem, trailingSection }: Gap) =>
  leadingItem !== undefined && trailingSection ? <Divider /> : null;

/** Rows in groups, which can be pulled to refresh and go on at their end. */
export function SectionList<Item, Section>({
  sections = [],
  refreshing = false,
  onRefresh,
  renderHeader,
  renderFooter,
  loadingMore = false,
  showItemDividers = false,
  insetDividersMargin,
  showSectionDividers = false,
  enableStickySectionHeaders,
  ...list
}: SectionListProps<Item, Section>) {
  const { colors } = useTheme();
  // Memoized, because a new component would remount all lines at every render.
  const ItemDivider = useCallback(
    () => <Divider marginStart={insetDividersMargin} />,
    [insetDividersMargin],
  );
  return (
    <PlatformSectionList<Item, Section>
      {...list}
      sections={sections}
      maxToRenderPerBatch={50}
      onEndReachedThreshold={0.2}
      stickySectionHeadersEnabled={enableStickySectionHeaders}
      contentContainerStyle={{ backgroundColor: colors['bg-surface'] }}
      refreshControl={<AppRefreshControl refreshing={!!refreshing} onRefresh={onRefresh} />}
      SectionSeparatorComponent={showSectionDividers ? SectionDivider : undefined}
      ItemSeparatorComponent={showItemDividers ? ItemDivider : undefined}
      ListHeaderComponent={renderHeader?.() ?? undefined}
      ListFooterComponent={
        renderFooter || loadingMore ? (
          <>
            {renderFooter?.()}
            {loadingMore && (
              <Box backgroundColor="bg-surface-secondary">
                <Spinner />
              </Box>
            )}
          </>
        ) : undefined
      }
    />
  );
}
