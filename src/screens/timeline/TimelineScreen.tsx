import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import { TabScreen } from '#components/screen';
import { SearchBar } from './SearchBar';
import { SearchButton } from './SearchButton';
import { SearchResults } from './SearchResults';
import { timelineStrings } from './strings';
import { Timeline } from './Timeline';
import { useForgetReadings } from './useForgetReadings';
import { useTimelineFeed } from './useTimelineFeed';
import { useTimelineSearch } from './useTimelineSearch';

/** All transactions of the business, with a search. */
export function TimelineScreen() {
  const [i18n] = useI18n(timelineStrings);
  const feed = useTimelineFeed();
  const search = useTimelineSearch();
  useForgetReadings(feed.transactions.length);
  const [searchBarHeight, setSearchBarHeight] = useState(0);
  const searchBarInset = search.isOpen ? searchBarHeight : 0;
  const isLoading = feed.state.status === 'loading';
  const canSearch = isLoading || feed.transactions.length > 0;

  return (
    <TabScreen
      title={i18n.translate('title')}
      footerFade="blur"
      right={
        canSearch &&
        !search.isOpen && (
          <SearchButton
            label={i18n.translate('searchLabel')}
            loading={isLoading}
            onPress={search.open}
          />
        )
      }
    >
      {search.description ? (
        <SearchResults
          key={search.description}
          description={search.description}
          searchBarInset={searchBarInset}
        />
      ) : (
        <Timeline feed={feed} searchBarInset={searchBarInset} />
      )}
      {search.isOpen && (
        <SearchBar
          placeholder={i18n.translate('searchPlaceholder')}
          closeAccessibilityLabel={i18n.translate('closeSearchLabel')}
          height={searchBarHeight}
          onLayout={({ nativeEvent }) => setSearchBarHeight(nativeEvent.layout.height)}
          onSubmit={search.submit}
          onClose={search.close}
        />
      )}
    </TabScreen>
  );
}
