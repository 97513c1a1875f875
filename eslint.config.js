import angular from 'angular-eslint';
import boundaries from 'eslint-plugin-boundaries';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/** What each folder may import besides itself. */
const HOUSE = {
  core: [],
  platform: ['core'],
  ui: ['core', 'platform'],
  storage: ['core', 'platform', 'ui'],
  services: ['core', 'platform', 'ui', 'storage'],
  pages: ['core', 'platform', 'ui', 'storage', 'services'],
  shell: ['core', 'platform', 'ui', 'storage', 'services', 'pages'],
};

export default defineConfig(
  { ignores: ['dist/', '.angular/', 'test-results/', 'src/assets/'] },
  {
    files: ['**/*.ts'],
    extends: [tseslint.configs.recommended, tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/consistent-type-definitions': 'off',
      '@typescript-eslint/no-explicit-any': 'error',
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    plugins: { boundaries },
    settings: {
      'boundaries/elements': [
        ...['core', 'platform', 'ui', 'storage', 'services', 'shell'].map((type) => ({ type, pattern: `src/${type}` })),
        { type: 'pages', pattern: 'src/pages/*', capture: ['area'] },
      ],
      'import/resolver': { node: { extensions: ['.ts', '.json'] } },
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
