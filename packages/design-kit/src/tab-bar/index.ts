export { Tab, type TabItem, type TabProps } from './Tab';
export { TabBar, type TabBarProps } from './TabBar';
export { useTabBarStyles } from './tabBarStyles';
