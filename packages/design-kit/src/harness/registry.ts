import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';

export interface TestOptions {
  /** The time while the content is drawn; by default the start of 1970. */
  currentDateMock?: Date;
  /** By default as large as the content. */
  testContainerDimensions?: 'fullScreen' | 'wrapComponent' | Pick<ViewStyle, 'width' | 'height'>;
}

export interface TestCase {
  testName: string;
  render: () => ReactNode;
  testOptions: TestOptions;
}

export interface ListedTestCase extends TestCase {
  suiteName: string;
}

export const createScreenshotTest = (
  testName: string,
  render: TestCase['render'],
  testOptions: TestOptions = {},
): TestCase => ({ testName, render, testOptions });

/** The registered test cases, in their order. */
export class ProbatoRegistryBuilder {
  readonly entries = new Map<string, { testCases: TestCase[] }>();

  add(suiteName: string, testCase: TestCase) {
    const suite = this.entries.get(suiteName) ?? { testCases: [] };
    this.entries.set(suiteName, suite);
    if (this.has(suiteName, testCase.testName))
      throw new Error(
        `Tried to Register a duplicated {suite: "${suiteName}" - test: "${testCase.testName}"} entry. Please check your test configuration to avoid conflicts`,
      );
    suite.testCases.push(testCase);
  }

  get(suiteName: string) {
    return this.entries.get(suiteName);
  }

  /** Without a test's name, looks for the suite. */
  has(suiteName: string, testName?: string): boolean {
    const suite = this.get(suiteName);
    if (!testName) return !!suite;
    return !!suite?.testCases.some((testCase) => testCase.testName === testName);
  }

  /** Without a test's name, deletes the whole suite. */
  delete(suiteName: string, testName?: string) {
    if (!testName) return void this.entries.delete(suiteName);
    const others = this.get(suiteName)?.testCases.filter((one) => one.testName !== testName);
    this.entries.set(suiteName, { testCases: others ?? [] });
  }

  reset() {
    this.entries.clear();
  }

  list(): ListedTestCase[] {
    return [...this.entries].flatMap(([suiteName, { testCases }]) =>
      testCases.map((testCase) => ({ suiteName, ...testCase })),
    );
  }
}

export const ProbatoRegistry = new ProbatoRegistryBuilder();
