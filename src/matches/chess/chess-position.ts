import { isRecord } from '@/core/records/read-values'

/** Row 0 is rank 8 and column 0 is file a. A cell holds a piece's letter, upper case for White, or nothing. */
export type ChessCells = readonly (readonly string[])[]

export interface ChessPosition {
  board: ChessCells
  castling: string
  enPassant: string
}

export type Side = 'white' | 'black'

const START = 'rnbqkbnr/pppppppp/8/8/8/8/PPPPPPPP/RNBQKBNR w KQkq - 0 1'
const FILES = 'abcdefgh'

export const otherSide = (side: Side): Side => (side === 'white' ? 'black' : 'white')

export function sideOf(letter: string): Side | null {
  if (letter === '') return null
  return /^[A-Z]$/.test(letter) ? 'white' : 'black'
}

export const squareName = (row: number, column: number) => `${FILES.charAt(column)}${8 - row}`
export const rowOf = (square: string) => 8 - Number(square.charAt(1))
export const columnOf = (square: string) => FILES.indexOf(square.charAt(0))

export const cellAt = (board: ChessCells, row: number, column: number) => board[row]?.[column] ?? ''
export const pieceOn = (board: ChessCells, square: string) => cellAt(board, rowOf(square), columnOf(square))

export interface Cell {
  row: number
  column: number
  piece: string
}

/** Every cell, from a8 to h1. */
export const cellsOf = (board: ChessCells): Cell[] =>
  Array.from({ length: 64 }, (_, index) => {
    const [row, column] = [Math.floor(index / 8), index % 8]
    return { row, column, piece: cellAt(board, row, column) }
  })

const looksLikeFen = (text: unknown): text is string =>
  typeof text === 'string' && text.includes('/') && /^[pnbrqkPNBRQK1-8/]/.test(text)

function fenInJson(text: string): string {
  try {
    const value: unknown = JSON.parse(text)
    const fen = isRecord(value) ? value.fen : value
    return looksLikeFen(fen) ? fen : START
  } catch {
    return START
  }
}

/** Finds the FEN text in a game's state, which is that text or JSON around it; else the start position. */
export function fenIn(gameState: string | undefined): string {
  const text = gameState?.trim() ?? ''
  return looksLikeFen(text) ? text : fenInJson(text)
}

export function parseFen(fen: string): ChessPosition {
  const [placement = '', , castling = '-', enPassant = '-'] = fen.split(' ')
  const cells = (character: string) => (/\d/.test(character) ? Array<string>(Number(character)).fill('') : [character])
  const rows = placement.split('/').map((row) => [...row].flatMap(cells))
  // Whatever the text lacks is an empty cell.
  const board = Array.from({ length: 8 }, (_, row) => Array.from({ length: 8 }, (_, column) => cellAt(rows, row, column)))
  return { board, castling, enPassant }
}

const SET = ['k', 'q', 'r', 'r', 'b', 'b', 'n', 'n', ...'pppppppp']

/** The pieces of a side's full set that aren't on the board, in lower case. */
export function missingPieces(board: ChessCells, side: Side): string[] {
  const missing = [...SET]
  for (const { piece } of cellsOf(board)) {
    const index = sideOf(piece) === side ? missing.indexOf(piece.toLowerCase()) : -1
    if (index >= 0) missing.splice(index, 1)
  }
  return missing
}
