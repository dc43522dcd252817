// The only part that knows the chart library, which is loaded with the first chart.
import {
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  Chart,
  type ChartConfiguration,
  type ChartType,
  LinearScale,
  PieController,
  type Plugin,
  Tooltip,
} from 'chart.js'
import dataLabels from 'chartjs-plugin-datalabels'
import { type ColumnData, type ColumnLooks, colorAt, type Slice } from './chartData'

Chart.register(ArcElement, BarController, BarElement, CategoryScale, LinearScale, PieController, Tooltip, dataLabels)

const textColor = '#1c2330'
Chart.defaults.font.size = 13
Chart.defaults.font.family = getComputedStyle(document.body).fontFamily
Chart.defaults.color = textColor
Chart.defaults.animation = false
Chart.defaults.maintainAspectRatio = false
// Old web views can't watch a size: there a chart keeps the one that it was first drawn in.
Chart.defaults.responsive = typeof ResizeObserver !== 'undefined'
// A finger that scrolls over a chart means nothing in it.
Chart.defaults.events = ['click', 'mousemove', 'mouseout']

export type Picture =
  | { kind: 'columns'; data: ColumnData; looks: ColumnLooks; inView?: { first: number; last: number } }
  | { kind: 'pie'; slices: readonly Slice[] }

/** Draws on a canvas that fills its parent. Later pictures must be of the same kind. */
export function drawChart(canvas: HTMLCanvasElement, first: Picture) {
  canvas.width = canvas.parentElement!.clientWidth
  canvas.height = canvas.parentElement!.clientHeight
  // Left to infer the kind, the compiler takes seconds over this line.
  const chart = new Chart<ChartType>(canvas, configurationOf(first))
  return {
    show(picture: Picture): void {
      const { data, options = {} } = configurationOf(picture)
      chart.setActiveElements([])
      chart.tooltip?.setActiveElements([], { x: 0, y: 0 })
      chart.data = data
      chart.options = options
      chart.update()
    },
    remove: () => chart.destroy(),
  }
}

function configurationOf(picture: Picture): ChartConfiguration {
  // The library's types don't count a chart of one kind among the charts of any kind.
  return (picture.kind === 'pie' ? pie(picture.slices) : columns(picture)) as ChartConfiguration
}

function columns({ data, looks, inView }: Extract<Picture, { kind: 'columns' }>): ChartConfiguration<'bar'> {
  const { colors, columnWidth = 30, radius = 0, axisTitle, min = 0 } = looks
  const values = data.series.flatMap((series) => series.data.map((value) => value ?? 0))
  const lowest = Math.min(...values)
  return {
    type: 'bar',
    plugins: [touchedCategory],
    data: {
      labels: [...data.categories],
      datasets: data.series.map((series, place) => ({
        label: series.name,
        data: data.categories.map((_, category) => series.data[category] ?? null),
        backgroundColor: colorAt(place, colors),
        maxBarThickness: columnWidth,
        borderRadius: radius,
      })),
    },
    options: {
      interaction: { mode: 'index', intersect: false },
      layout: { padding: { top: 4 } },
      scales: {
        x: { grid: { display: false }, min: inView?.first, max: inView?.last },
        y: {
          title: { display: Boolean(axisTitle), text: axisTitle, padding: 0 },
          // Of all values, so that the axis stands still while the columns scroll.
          ...(lowest < min ? { suggestedMin: lowest } : { min }),
          suggestedMax: Math.max(1, ...values),
          ticks: { maxTicksLimit: 6, includeBounds: false, precision: values.every(Number.isInteger) ? 0 : undefined },
        },
      },
      plugins: {
        datalabels: { display: false },
        tooltip: { filter: ({ raw }) => raw !== null },
      },
    },
  }
}

const touchedCategory: Plugin<'bar'> = {
  id: 'touchedCategory',
  afterDatasetsDraw(chart) {
    const [touched] = chart.getActiveElements()
    const axis = chart.scales.x
    if (!touched || !axis) return
    const width = axis.width / (axis.max - axis.min + 1)
    const { ctx, chartArea } = chart
    ctx.save()
    ctx.fillStyle = 'rgba(0, 0, 0, 0.08)'
    ctx.fillRect(axis.getPixelForValue(touched.index) - width / 2, chartArea.top, width, chartArea.height)
    ctx.restore()
  },
}

/** A narrower slice has no room for its number. */
const leastNumberedShare = 0.04

function pie(slices: readonly Slice[]): ChartConfiguration<'pie'> {
  const total = slices.reduce((sum, { value }) => sum + value, 0)
  return {
    type: 'pie',
    data: {
      labels: slices.map(({ name }) => name),
      datasets: [
        {
          data: slices.map(({ value }) => value),
          backgroundColor: slices.map((_, place) => colorAt(place)),
          hoverBackgroundColor: slices.map((_, place) => `${colorAt(place)}80`),
          hoverOffset: 10,
          borderColor: '#fff',
          borderWidth: slices.length > 1 ? 3 : 0,
        },
      ],
    },
    options: {
      layout: { padding: 6 },
      plugins: {
        datalabels: {
          display: ({ dataIndex }) => slices[dataIndex]!.value / total >= leastNumberedShare,
          formatter: (_value, { dataIndex }) => dataIndex + 1,
          anchor: 'end',
          align: 'start',
          offset: 2,
          font: { weight: 'bold' },
          textStrokeColor: '#fff',
          textStrokeWidth: 3,
        },
      },
    },
  }
}
