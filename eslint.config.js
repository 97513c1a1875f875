/*
 * Sets the lint rules for the TypeScript and the templates, and enforces the layers between the
 * folders under `src`. The `HOUSE` table drives the layering twice: its keys become the elements
 * that the boundaries plugin recognises, and its lists become the imports that each may make.
 * Since whatever no policy allows is refused, a new folder needs an entry of its own and a place
 * in the lists of those that use it.
 */
import angular from 'angular-eslint';
import boundaries from 'eslint-plugin-boundaries';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** What each folder may import besides itself. */
const HOUSE = {
  core: [],
  platform: ['core'],
  telemetry: ['core', 'platform'],
  storage: ['core', 'platform'],
  ui: ['core', 'platform', 'telemetry'],
  services: ['core', 'platform', 'telemetry', 'storage'],
  shared: ['core', 'platform', 'telemetry', 'storage', 'ui', 'services'],
  pages: ['core', 'platform', 'telemetry', 'storage', 'ui', 'services', 'shared'],
  shell: ['core', 'platform', 'telemetry', 'storage', 'ui', 'services', 'shared', 'pages'],
};

/**
 * Where blocks match the same file, the later one wins, so the relaxed rules for specs must follow
 * the type-checked presets that they switch off. Pages are mapped apart from the other folders
 * because each direct subfolder of `src/pages` is an element of its own; as `pages` isn't in its
 * own list, one area has no permission to import another. For example, `storage` may import `core`
 * and `platform`, but not `ui`. Inline templates are extracted by the processor, which lets the
 * HTML block check them too.
 */
export default defineConfig(
  { ignores: ['dist/', '.angular/', 'test-results/', 'src/assets/', 'android/', 'ios/'] },
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommendedTypeChecked, tseslint.configs.stylistic],
    languageOptions: { parserOptions: { project: ['tsconfig.spec.json', 'tsconfig.worker.json', 'tests/tsconfig.json'] } },
    rules: {
      '@typescript-eslint/consistent-type-definitions': 'off',
      '@typescript-eslint/no-explicit-any': 'error',
      // A stand-in or a carrier operation is async because of the interface it fills.
      '@typescript-eslint/require-await': 'off',
      // The framework's lifecycle hooks may be async.
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: { inheritedMethods: false } }],
      '@typescript-eslint/prefer-promise-reject-errors': ['error', { allowThrowingAny: true, allowThrowingUnknown: true }],
    },
  },
  {
    // Matchers, mocks and a fixture's element come untyped from the test libraries.
    files: ['**/*.spec.ts', 'src/testing/**'],
    rules: Object.fromEntries(
      ['argument', 'assignment', 'call', 'member-access', 'return'].map((use) => [`@typescript-eslint/no-unsafe-${use}`, 'off']),
    ),
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    plugins: { boundaries },
    settings: {
      'boundaries/elements': [
        ...Object.keys(HOUSE)
          .filter((type) => type !== 'pages')
          .map((type) => ({ type, pattern: `src/${type}` })),
        { type: 'pages', pattern: 'src/pages/*', capture: ['area'] },
      ],
      'import/resolver': { typescript: { project: 'tsconfig.spec.json' } },
    },
    rules: {
      'boundaries/dependencies': [
        'error',
        {
          default: 'disallow',
          policies: Object.entries(HOUSE).map(([type, types]) => ({
            from: { element: { type } },
            allow: { to: { element: { types } } },
          })),
        },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
    rules: {
      // what the app's own buttons show instead of content
      '@angular-eslint/template/elements-content': ['error', { allowList: ['heading', 'label', 'placeholder', 'text'] }],
    },
  },
);
