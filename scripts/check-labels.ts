import * as template from '@angular/compiler';
import { globSync, readFileSync } from 'node:fs';
import ts from 'typescript';
import { APPEND_TERRITORY } from '../src/core/constants/screens.ts';

/** Names that the backend and the database have for things; they look like label keys and are none. */
const NAMES = [
  'src/storage/**/*.ts',
  'src/services/backend/api-*.ts',
  'src/core/constants/content-labels.ts',
  'src/core/country-settings/*.ts',
];

/** What shows labels; each takes keys among its arguments. */
const SHOWS_LABELS = /^(instant|confirm|showAlert\w*|showSystemError|while)$/;

/** What takes the name of an event channel first. */
const NAMES_CHANNEL = /(^|\.)(publish|subscribe|listen)$/;

const KEY = /^[a-z]\w*_\w*$/;

interface Use {
  key: string;
  file: string;
}

/** Finds what a template translates. */
class TranslatePipes extends template.CombinedRecursiveAstVisitor {
  readonly keys: string[] = [];

  override visitPipe(pipe: template.BindingPipe, context: unknown): void {
    if (pipe.name === 'translate') this.keys.push(...keysOfExpression(pipe.exp));
    super.visitPipe(pipe, context);
  }
}

const labels = globSync('src/labels/en/*.json').flatMap((file) => Object.keys(JSON.parse(readFileSync(file, 'utf8')) as object));
const names = globSync(NAMES).flatMap((file) => readFileSync(file, 'utf8').match(/(?<=')[a-z]\w*_\w*(?=')/g) ?? []);

const shown: Use[] = [];
const texts: Use[] = [];
for (const file of globSync('src/**/*.html')) readTemplate(readFileSync(file, 'utf8'), file);
for (const file of globSync(['src/**/*.ts', 'carrier/**/*.ts'], { exclude: [...NAMES, '**/*.spec.ts'] })) readCode(file);

// A constant or a table may hold a key, too: a text is one when it begins as others do.
const areas = new Set([...labels, ...shown.map(({ key }) => key)].map(areaOf));
const held = texts.filter(({ key }) => areas.has(areaOf(key)) && !names.includes(key));
const missing = [...shown, ...held].filter(({ key }) => !isLabel(key)).map(({ key, file }) => `${file}: "${key}" has no English text`);
for (const line of new Set(missing)) console.error(line);
process.exit(missing.length ? 1 : 0);

function areaOf(key: string): string {
  return key.split('_')[0];
}

/** One that ends with "_" is completed by a code of the backend. */
function isLabel(key: string): boolean {
  return key.endsWith('_') ? labels.some((label) => label.startsWith(key)) : labels.includes(key);
}

function readTemplate(text: string, file: string): void {
  const pipes = new TranslatePipes();
  template.tmplAstVisitAll(pipes, template.parseTemplate(text, file).nodes);
  shown.push(...pipes.keys.map((key) => ({ key, file })));
}

function readCode(file: string): void {
  const visit = (node: ts.Node): void => {
    if (ts.isStringLiteralLike(node) && KEY.test(node.text) && !ts.isLiteralTypeNode(node.parent) && !isChannel(node))
      texts.push({ key: node.text, file });
    if (ts.isPropertyAssignment(node) && node.name.getText() === 'template' && ts.isStringLiteralLike(node.initializer))
      readTemplate(node.initializer.text, file);
    if (ts.isCallExpression(node) && ts.isPropertyAccessExpression(node.expression) && SHOWS_LABELS.test(node.expression.name.text))
      shown.push(...node.arguments.flatMap(keysOfArgument).map((key) => ({ key, file })));
    ts.forEachChild(node, visit);
  };
  visit(ts.createSourceFile(file, readFileSync(file, 'utf8'), ts.ScriptTarget.Latest, true));
}

function isChannel(node: ts.Node): boolean {
  const call = node.parent;
  return ts.isCallExpression(call) && call.arguments[0] === node && NAMES_CHANNEL.test(call.expression.getText());
}

/** The keys in an argument, be it a text, a list of buttons or a whole question; what a function does is its own business. */
function keysOfArgument(node: ts.Node): string[] {
  if (ts.isStringLiteralLike(node)) return KEY.test(node.text) ? [node.text] : [];
  if (ts.isFunctionLike(node) || ts.isCallExpression(node)) return [];
  return node.getChildren().flatMap(keysOfArgument);
}

/** The keys that an expression can turn out to be. */
function keysOfExpression(ast: template.AST): string[] {
  if (ast instanceof template.LiteralPrimitive) return typeof ast.value === 'string' ? [ast.value] : [];
  if (ast instanceof template.ParenthesizedExpression) return keysOfExpression(ast.expression);
  if (ast instanceof template.Conditional) return [ast.trueExp, ast.falseExp].flatMap(keysOfExpression);
  if (ast instanceof template.Binary && ast.operation === '+') return keysOfExpression(ast.left);
  if (ast instanceof template.BindingPipe && ast.name === 'appendTerritory')
    return keysOfExpression(ast.exp).flatMap((key) => [key, key + APPEND_TERRITORY]);
  return [];
}
